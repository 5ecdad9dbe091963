namespace Vell.Game.Battle;

/// <summary>Changes what its wearer's hits do, or what hits do to him.</summary>
public sealed class VellBuffCombatStatAugmentor : VantrelInitializableBehaviour
{
    public enum Stat
    {
        Defense,
        Dodge,
        AddDamage,
        AttackSpeed,
        MultiplyDamage,
    }

    public sealed class StatAugmentation(Stat stat, float value)
    {
        public Stat Stat { get; } = stat;
        public float Value { get; set; } = value;
    }
}
