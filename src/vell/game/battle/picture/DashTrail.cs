namespace Vell.Game.Battle;

/// <summary>The trail of a fighter that runs at the opponent to strike. It lasts until <see cref="End"/>.</summary>
public sealed class DashTrail : Component
{
    /// <summary>For how long the last particles fade, in seconds.</summary>
    const float FadeTime = .8f;

    [Authored] internal List<ParticleSystem> clouds = [];
    [Authored] internal SceneObject picture = null!;

    /// <param name="direction">1 for a run to the right, -1 to the left: everything streams backwards.</param>
    public void Begin(AbilityArt art, float direction)
    {
        Transform.LocalScale = new(direction, 1, 1);
        picture.SetActive(true);
        var abilityPicture = Get<AbilityPicture>()!;
        abilityPicture.Show(art, art.Picture);
        // The scale mirrors everything, but the icon must look the same on both sides.
        abilityPicture.picture!.FlipX = direction < 0;
    }

    /// <summary>Stops the trail. Particles that are already in the air fade.</summary>
    public void End()
    {
        foreach (var particles in clouds) particles.Stop();
        picture.SetActive(false);
        Get<EffectLifetime>()!.EndIn(FadeTime);
    }
}
