namespace Vell.Game.Battle;

public enum VellTextDisplayType
{
    DamageSelf,
    DamageOther,
    HealSelf,
    HealOther,
    BuffSelf,
    DebuffSelf,
}

/// <summary>The numbers and words that rise from a fighter.</summary>
public sealed class VellNumberDisplay : VantrelInitializableBehaviour
{
    VellCharacterBattleController battleController = null!;

    public void CreateDamageNumber(int amount, float modifier, VellTextDisplayType type) { }

    public void CreateText(
        string text, float normalizedSize, Color baseColor, Color tintColor, Material? material, Material? tintMaterial, VellTextDisplayType type)
    { }

    public sealed class Factory(Instantiator instantiator)
    {
        public VellNumberDisplay Create(VellCharacterBattleController battleController)
        {
            var display = instantiator.Create<VellNumberDisplay>();
            display.battleController = battleController;
            return display;
        }
    }
}
