using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>The door of one of the player's techniques, which can be used instead of a move on the board.</summary>
public sealed class TechniqueDoor : Component
{
    /// <summary>In seconds: about how long the fill takes to follow a change of the charge.</summary>
    const float FillTime = .1f;

    [Authored] internal int index;
    [Authored] internal Image fill = null!, icon = null!;
    [Authored] internal Animator animator = null!;

    [Inject] readonly TeamFacade teamFacade = null!;
    [Inject] readonly MatchSoundManager sounds = null!;

    CombatTechnique? technique;

    internal bool IsReady => technique is { IsCharged: true, Usable.Current: true };

    public void Use()
    {
        if (!IsReady)
        {
            animator.SetTrigger(BattleDoorUI.RefuseTrigger);
            return;
        }
        sounds.PlayUseTechniqueClip();
        technique!.RunAbility();
    }

    protected override void Frame()
    {
        var techniques = teamFacade.CombatTeam.CurrentCombatTorkInstance.Current?.CombatAbilityGroup.CombatAbilities;
        var current = index < techniques?.Count ? techniques[index] : null;
        if (current != technique) icon.Sprite = current?.BaseEquipment.Visual;
        technique = current;
        float charge = technique?.Meter.PercentageValue.Current ?? 0;
        fill.FillAmount += (charge - fill.FillAmount) * (1 - MathF.Exp(-World.Time.Delta / FillTime));
        animator.SetBool(BattleDoorUI.IsActiveParameter, technique != null);
        animator.SetBool(BattleDoorUI.GlowsParameter, IsReady);
    }
}
