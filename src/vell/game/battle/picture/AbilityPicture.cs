namespace Vell.Game.Battle;

/// <summary>Makes an effect that of a certain ability: its picture, its colour, its crumbs.</summary>
public sealed class AbilityPicture : Component
{
    [Authored] internal SpriteRenderer? picture;
    [Authored] internal List<Renderer> lights = [];
    [Authored] internal List<ParticleSystem> crumbs = [];

    public void Show(AbilityArt art, Sprite? sprite)
    {
        if (picture != null) picture.Sprite = sprite;
        foreach (var light in lights) light.Color = art.Color.WithAlpha(light.Color.A);
        foreach (var cloud in crumbs) (cloud.Style.Sprite, cloud.Color) = (art.Crumb, art.CrumbColor);
    }
}
