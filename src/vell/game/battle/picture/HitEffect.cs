namespace Vell.Game.Battle;

/// <summary>Shows a hit on the figure that took it.</summary>
public sealed class HitEffect : Component
{
    [Authored] internal BlowPicture blow = null!;

    /// <param name="isBlow">Whether the hit was a melee attack. A shot has already shown its icon on the way.</param>
    public void LandOn(FighterPicture target, AbilityArt? art, bool isBlow)
    {
        Transform.Position = target.Front;
        Transform.LocalScale = new(art?.Weight ?? 1);
        blow.Object.SetActive(isBlow && art != null);
        if (art == null) return;
        Get<AbilityPicture>()!.Show(art, sprite: null);
        if (!isBlow) return;
        art.EndDash();
        blow.Strike(art, direction: target.Get<VellCharacterBattleController>()!.Side == Side.Left ? -1 : 1);
    }
}
