namespace Vell.Game.Battle;

/// <summary>Keeps the pictures of a buff at the figure that has it.</summary>
[CallbackOrder(Late = 60)]
public sealed class BuffPicture : Component
{
    const float FadeTime = .4f;

    FighterPicture? wearer;

    /// <summary>Called when the buff ends. Keeps its pictures until they have faded.</summary>
    public void FadeAway()
    {
        if (!wearer.IsAlive()) return;
        Transform.SetParent(wearer.Transform);
        Object.Add<EffectLifetime>(lifetime => lifetime.Seconds = FadeTime * 2);
        foreach (var particles in Object.GetAllInChildren<ParticleSystem>()) particles.Stop();
        foreach (var sign in Object.GetAllInChildren<PicturePop>()) sign.Leave(FadeTime);
    }

    protected override void Start() => wearer = GetInParents<FighterPicture>();

    protected override void LateFrame()
    {
        if (wearer.IsAlive()) Transform.Position = Transform.Position with { X = wearer.Feet.X };
    }
}
