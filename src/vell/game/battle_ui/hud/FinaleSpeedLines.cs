/*
 * Creates a panel of lines when an ability with the third index starts, and holds a lens that
 * keeps it visible. The lens is flushed by whichever comes first: damage to the opposing side's
 * current fighter, or the completion of that ability. The last such ability is remembered so that
 * both handlers can tell which events concern it.
 */
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Battle;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>Shows speed lines over the battlefield, from the start of an alien's third ability to its first hit.</summary>
public sealed class FinaleSpeedLines : Component
{
    const int ThirdAbilityIndex = 2;

    [Inject] readonly VellAbilityManager abilityManager = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly MatchCameraProvider cameras = null!;
    [Inject] readonly Instantiator instantiator = null!;

    ZippanPanel? lines;

    /// <summary>Keeps the lines visible.</summary>
    ILens? linesLens;

    /// <summary>The ability that showed the lines last.</summary>
    VellAbility? thirdAbility;

    protected override void Start()
    {
        abilityManager.OnAbilityStart += ShowLines;
        abilityManager.OnAbilityCompleted += EndWithAbility;
        combatSystem.OnReceivedDamage += EndAtHit;
    }

    protected override void Destroyed()
    {
        abilityManager.OnAbilityStart -= ShowLines;
        abilityManager.OnAbilityCompleted -= EndWithAbility;
        combatSystem.OnReceivedDamage -= EndAtHit;
    }

    void ShowLines(VellAbility ability)
    {
        if (ability.Number != ThirdAbilityIndex) return;
        thirdAbility = ability;
        // The panel is built at the first use and then kept for later abilities.
        if (lines == null)
        {
            lines = new ZippanPanel.Factory(instantiator, cameras.CombatCamera).Create(angle: 0);
            lines.Object.SetLayerOfTree(Layers.Battle);
            var linesRect = lines.ZippanRotate;
            linesRect.Object.Add<AspectRatioAdjustment>(static adjustment => adjustment.AdjustmentType = AspectRatioAdjustmentType.AdjustWidthToMatchHeight);
            instantiator.AddComponent<MatchRectToAspectRatio>(linesRect.Object).targetRect = linesRect;
        }
        // If a lens is still held from an earlier start, it is kept and no second one is taken.
        linesLens ??= lines.FadeInLens();
    }

    void EndAtHit(VellCharacterBattleController controller, float damage)
    {
        // For an ability of the left side, only damage to the right side's current fighter counts.
        if (thirdAbility.IsAlive() && controller == combatSystem.GetCharacterControllerForSide(thirdAbility.Side.Opposite())) LensUtilities.FlushLens(ref linesLens);
    }

    void EndWithAbility(string abilityId)
    {
        // Covers an ability that completes without a hit.
        if (thirdAbility?.Id == abilityId) LensUtilities.FlushLens(ref linesLens);
    }
}
