using Microsoft.Xna.Framework.Graphics;

namespace Vell.Engine;

/// <summary>A shader that has been compiled for the graphics driver.</summary>
sealed class DeviceShader
{
    readonly EffectParameter viewProjection;
    readonly EffectParameter[] parameters;
    readonly EffectPass pass;
    int lastPassNumber = -1;

    DeviceShader(GraphicsDevice device, Shader shader)
    {
        var effect = new Effect(device, EffectFile.Build(shader));
        viewProjection = effect.Parameters[EffectFile.ViewProjection];
        parameters = [.. shader.Parameters.Select(name => effect.Parameters[name])];
        pass = effect.CurrentTechnique.Passes[0];
    }

    public static DeviceShader Of(Shader shader, GraphicsDevice device)
    {
        if (shader.DeviceData is DeviceShader existing) return existing;
        var created = new DeviceShader(device, shader);
        shader.DeviceData = created;
        return created;
    }

    /// <param name="view">The view-projection matrix of the pass.</param>
    /// <param name="passNumber">Must be different for each pass, because the matrix is only set once per pass.</param>
    public void Apply(Material material, in Matrix view, int passNumber)
    {
        if (lastPassNumber != passNumber)
        {
            viewProjection.SetValue(view);
            lastPassNumber = passNumber;
        }
        var values = material.Values;
        for (int i = 0; i < parameters.Length; i++) parameters[i].SetValue(values[i]);
        pass.Apply();
    }
}
