namespace Vell.Arena;

/// <summary>Binds a <see cref="TorkFXLibrary"/> with the effects that are listed here. Not used by the game.</summary>
public sealed class ParticleFXLibraryInstaller : InstallerAsset
{
    public sealed class MeterTypeFX
    {
        [Authored] public CombatTorkMeterType MeterType;
        [Authored] public ParticleEffectScriptable Effect = null!;
    }

    [Authored] public List<MeterTypeFX> ImpactSmall = [], Buff = [];
    [Authored] public List<ParticleEffectScriptable> Smack = [];

    public override void InstallBindings() => Container.Bind<TorkFXLibrary>().ToInstance(new(ImpactSmall, Buff, Smack, World.Current));
}
