namespace Vell.Game.Battle;

/// <summary>What a fighter has about him who runs at the opponent to strike. It lasts until <see cref="End"/>.</summary>
public sealed class DashTrail : Component
{
    [Authored] internal List<ParticleSystem> clouds = [];
    [Authored] internal SceneObject picture = null!;

    /// <param name="direction">1 for a run to the right, -1 to the left: everything streams backwards.</param>
    public void Begin(AbilityArt art, float direction)
    {
        Transform.LocalScale = new(direction, 1, 1);
        picture.SetActive(true);
        var own = Get<AbilityPicture>()!;
        own.Show(art, art.Picture);
        // The picture itself reads the same way on both sides.
        own.picture!.FlipX = direction < 0;
    }

    /// <summary>What is in the air already fades.</summary>
    public void End()
    {
        foreach (var cloud in clouds) cloud.Stop();
        picture.SetActive(false);
        Get<EffectLifetime>()!.EndIn(.8f);
    }
}
