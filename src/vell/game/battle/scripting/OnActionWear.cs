namespace Vell.Game.Battle;

/// <summary>Shows a part of the fighter's figure that is normally hidden, for the rest of the battle.</summary>
public sealed class OnActionWear : TeamResponder
{
    [Authored] public string part = "";

    protected override void ActOn(Side side) => combatSystem.GetCharacterControllerForSide(side).SkeletalAnimation.Playback.Wear(part);
}
