using Microsoft.Xna.Framework.Graphics;

namespace Vell.Engine;

/// <summary>A shader as the driver has it.</summary>
sealed class DeviceShader
{
    readonly EffectParameter viewProjection;
    readonly EffectParameter[] parameters;
    readonly EffectPass pass;
    int shownPass = -1;

    DeviceShader(GraphicsDevice device, Shader shader)
    {
        var effect = new Effect(device, EffectFile.Build(shader));
        viewProjection = effect.Parameters[EffectFile.ViewProjection];
        parameters = [.. shader.Parameters.Select(name => effect.Parameters[name])];
        pass = effect.CurrentTechnique.Passes[0];
    }

    public static DeviceShader Of(Shader shader, GraphicsDevice device)
    {
        if (shader.DeviceData is DeviceShader ready) return ready;
        var made = new DeviceShader(device, shader);
        shader.DeviceData = made;
        return made;
    }

    /// <param name="material">Gives the values.</param>
    /// <param name="view">The pass's matrix.</param>
    /// <param name="passNumber">Never the same for two passes: the matrix is handed over once for each.</param>
    public void Apply(Material material, in Matrix view, int passNumber)
    {
        if (shownPass != passNumber)
        {
            viewProjection.SetValue(view);
            shownPass = passNumber;
        }
        var values = material.Values;
        for (int i = 0; i < parameters.Length; i++) parameters[i].SetValue(values[i]);
        pass.Apply();
    }
}
