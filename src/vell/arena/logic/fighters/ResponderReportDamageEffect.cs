namespace Vell.Arena;

/// <summary>Has the shot show an effect where the targets stand.</summary>
public sealed class ResponderReportDamageEffect : Component, IActionResponder
{
    [Authored] public TargetSelector targets = null!;
    [Authored] public ParticleEffectScriptable effect = null!;

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        foreach (var tork in targets.CurrentValidTorkTargets.Current) tork.LiveInstance.Current?.TorkAnimationRig.ReportDamageEffect(new(effect));
    }
}
