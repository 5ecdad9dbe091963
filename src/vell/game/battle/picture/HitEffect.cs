namespace Vell.Game.Battle;

/// <summary>Shows a hit on the figure that took it.</summary>
public sealed class HitEffect : Component
{
    [Authored] internal AbilityPicture blow = null!;

    /// <param name="art">Of the ability whose blow it was; null for a shot, which has shown its picture on the way.</param>
    public void LandOn(FighterPicture target, AbilityArt? art)
    {
        Transform.Position = target.Front;
        blow.Object.SetActive(art != null);
        if (art != null) blow.Show(art.Picture, isMirrored: target.Get<VellCharacterBattleController>()!.Side == VellCombatSystem.Side.Left);
    }
}
