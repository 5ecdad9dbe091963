namespace Vell.Game.Battle;

/// <summary>Keeps what is seen of a buff on the figure of who wears it.</summary>
[CallbackOrder(Late = 60)]
public sealed class BuffPicture : Component
{
    const float FadeTime = .4f;

    FighterPicture? wearer;

    /// <summary>The buff ends, but what is seen of it fades before it goes.</summary>
    public void FadeAway()
    {
        if (!wearer.IsAlive()) return;
        Transform.SetParent(wearer.Transform);
        Object.Add<EffectLifetime>(life => life.Seconds = FadeTime * 2);
        foreach (var particles in Object.GetAllInChildren<ParticleSystem>()) particles.Stop();
        foreach (var sign in Object.GetAllInChildren<PicturePop>()) sign.Leave(FadeTime);
    }

    protected override void Start() => wearer = GetInParents<FighterPicture>();

    protected override void LateFrame()
    {
        if (wearer.IsAlive()) Transform.Position = Transform.Position with { X = wearer.Feet.X };
    }
}
