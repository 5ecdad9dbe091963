namespace Vell.Game.Battle;

/// <summary>Has a team's fighter wear something that its figure keeps hidden, for the rest of the battle.</summary>
public sealed class OnActionWear : TeamResponder
{
    [Authored] public string part = "";

    protected override void ActOn(Side side) => combatSystem.GetCharacterControllerForSide(side).SkeletalAnimation.Player.Wear(part);
}
