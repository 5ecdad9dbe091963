using System.Globalization;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>Shows the health and stamina of the alien that fights for the team. Lost health stays visible for a moment.</summary>
public sealed class TorkHealthBar : Component
{
    /// <summary>How fast lost health disappears, in bars per second.</summary>
    const float CatchupSpeed = .35f;

    static readonly Color lostColor = Color.FromHex("#3B2C7A");

    [Authored] internal RawImage face = null!;
    [Authored] internal Bar health = null!, delayedHealth = null!;
    [Authored] internal Label number = null!;

    /// <summary>The icons for the charges of stamina, and those for the steps that are left until the alien is out of the ring.</summary>
    [Authored] internal List<Image> charges = [], steps = [];
    [Authored] internal bool isRightSide;

    [Inject] readonly TeamFacade teamFacade = null!;

    CombatTorkInstance? shownAlien;
    int shownHealth = -1;

    protected override void Frame()
    {
        if (teamFacade.CombatTeam.CurrentCombatTorkInstance.Current is not { } tork) return;
        var meter = tork.GetMeter(CombatTorkMeterType.Burst);
        if (tork != shownAlien)
        {
            shownAlien = tork;
            delayedHealth.Value = meter.PercentageValue.Current;
            TeamPortrait.Show(face, tork.Representation.AlienBase.HighResAsset.SpriteWeakAsset, isRightSide);
        }
        health.Value = meter.PercentageValue.Current;
        delayedHealth.Value = MathF.Max(health.Value, delayedHealth.Value - World.Time.Delta * CatchupSpeed);
        for (int i = 0; i < charges.Count; i++) charges[i].Color = i < tork.StaminaCount ? Color.White : lostColor;
        for (int i = 0; i < steps.Count; i++) steps[i].Color = i < steps.Count - tork.DistanceFromCenter.Current ? Color.White : lostColor;
        if (meter.CurrentValue.Current == shownHealth) return;
        shownHealth = meter.CurrentValue.Current;
        number.Text = shownHealth.ToString(CultureInfo.InvariantCulture);
    }
}
