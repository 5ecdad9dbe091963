using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Battle;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>Shows speed lines over the fight, from the start of an alien's last ability to its first hit.</summary>
public sealed class FinaleSpeedLines : Component
{
    const int Finale = 2;

    [Inject] readonly VellAbilityManager abilityManager = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly MatchCameraProvider cameras = null!;
    [Inject] readonly Instantiator instantiator = null!;

    ZippanPanel? lines;
    ILens? linesLens;
    VellAbility? finale;

    protected override void Start()
    {
        abilityManager.OnAbilityStart += Show;
        abilityManager.OnAbilityCompleted += EndWith;
        combatSystem.OnReceivedDamage += Strike;
    }

    protected override void Destroyed()
    {
        abilityManager.OnAbilityStart -= Show;
        abilityManager.OnAbilityCompleted -= EndWith;
        combatSystem.OnReceivedDamage -= Strike;
    }

    void Show(VellAbility ability)
    {
        if (ability.Number != Finale) return;
        finale = ability;
        if (lines == null)
        {
            lines = new ZippanPanel.Factory(instantiator, cameras.CombatCamera).Create(0);
            lines.Object.SetLayerOfTree(Layers.Battle);
            var linesRect = lines.ZippanRotate;
            linesRect.Object.Add<AspectRatioAdjustment>(static adjustment => adjustment.AdjustmentType = AspectRatioAdjustmentType.AdjustWidthToMatchHeight);
            instantiator.AddComponent<MatchRectToAspectRatio>(linesRect.Object).targetRect = linesRect;
        }
        linesLens ??= lines.FadeInLens();
    }

    void Strike(VellCharacterBattleController controller, float damage)
    {
        if (finale.IsAlive() && controller == combatSystem.GetCharacterControllerForSide(finale.Side.Opposite())) LensUtilities.FlushLens(ref linesLens);
    }

    void EndWith(string ability)
    {
        if (finale?.Id == ability) LensUtilities.FlushLens(ref linesLens);
    }
}
