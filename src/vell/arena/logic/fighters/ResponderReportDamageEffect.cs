namespace Vell.Arena;

/// <summary>Shows an effect where the targets stand in the current shot.</summary>
public sealed class ResponderReportDamageEffect : Component, IActionResponder
{
    [Authored] public TargetSelector targets = null!;
    [Authored] public ParticleEffectScriptable effect = null!;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        foreach (var tork in targets.CurrentValidTorkTargets.Current) tork.LiveInstance.Current?.TorkAnimationRig.ReportDamageEffect(new(effect));
    }
}
