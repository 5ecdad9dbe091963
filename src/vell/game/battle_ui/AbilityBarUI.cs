namespace Vell.Game.BattleUi;

/// <summary>The door of one of the player's abilities.</summary>
public sealed class AbilityBarUI : VantrelInitializableBehaviour
{
    [Authored] public Image abilityIcon = null!;

    public void Setup(Sprite sprite) => abilityIcon.Sprite = sprite;
}
