namespace Vell.Game.Battle;

/// <summary>
/// Keeps the pictures of a buff at the figure that has it. Runs after <see cref="FighterPicture"/>, which decides where the figure is drawn.
/// </summary>
[CallbackOrder(Late = 60)]
public sealed class BuffPicture : Component
{
    const float FadeTime = .4f;

    FighterPicture? fighter;

    /// <summary>Called when the buff ends. Keeps its pictures until they have faded.</summary>
    public void FadeAway()
    {
        if (!fighter.IsAlive()) return;
        Transform.SetParent(fighter.Transform);
        Object.Add<EffectLifetime>(lifetime => lifetime.Seconds = FadeTime * 2);
        foreach (var particles in Object.GetAllInChildren<ParticleSystem>()) particles.Stop();
        foreach (var pop in Object.GetAllInChildren<PicturePop>()) pop.FadeOut(FadeTime);
    }

    protected override void Start() => fighter = GetInParents<FighterPicture>();

    protected override void LateFrame()
    {
        if (fighter.IsAlive()) Transform.Position = Transform.Position with { X = fighter.Feet.X };
    }
}
