namespace Vell.Game.Menu;

/// <summary>A layer over all screens on which effects play.</summary>
public sealed class ParticleEffectsPanel : VantrelInitializableBehaviour
{
    [Authored] public CameraDepthSorterCanvas depthHandler = null!;
    [Authored] public UIRect rectTransform = null!;

    [Inject] readonly CameraDepthSorter depthManager = null!;
    [Inject] readonly ParticleEffectLibrary library = null!;

    /// <param name="position">As fractions of the screen's width and height, from its lower left corner.</param>
    public void DoParticleEffect(ParticleEffectScriptable profile, Vector3 position)
    {
        // Moves this layer in front of screens that have opened since the last effect.
        int highest = depthManager.GetCurrentMaxLayer(overrideLayerable: true);
        if (depthHandler.Layer < highest) depthHandler.Layer = highest + 1;
        var effect = library.GetFactoryForProfile(profile).Create(Transform, depthHandler.Layer, Layers.UI);
        var size = rectTransform.Rect.Size;
        effect.Transform.LocalPosition = new(position.X * size.X - size.X / 2, position.Y * size.Y - size.Y / 2, 0);
    }
}
