namespace Vell.Game.Battle;

/// <summary>Gives an effect the look of an ability: its icon, its colour and its particles ("crumbs").</summary>
public sealed class AbilityPicture : Component
{
    [Authored] internal SpriteRenderer? picture;
    [Authored] internal List<Renderer> lights = [];
    [Authored] internal List<ParticleSystem> crumbs = [];

    public void Show(AbilityArt art, Sprite? sprite)
    {
        if (picture != null) picture.Sprite = sprite;
        foreach (var light in lights) light.Color = art.Color.WithAlpha(light.Color.A);
        foreach (var particles in crumbs) (particles.Style.Sprite, particles.Color) = (art.Crumb, art.CrumbColor);
    }
}
