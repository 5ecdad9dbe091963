namespace Vell.Game.Battle;

/// <summary>Changes what the fighter's hits do, or what hits do to the fighter.</summary>
public sealed class VellBuffCombatStatAugmentor : VellBuffEffect
{
    public enum Stat
    {
        Defense = 0,

        /// <summary>The chance that a hit does nothing.</summary>
        Dodge = 1,
        AddDamage = 2,
        AttackSpeed = 3,
        MultiplyDamage = 4,
    }

    [Authored] internal Stat stat;
    [Authored] internal VellStatFormula _amount = new();
    StatAugmentation? augmentation;

    protected override void Initialized()
    {
        base.Initialized();
        augmentation = new(stat, _amount.GetFloat(Stats));
        Fighter.StatAugmentations.Add(augmentation);
    }

    protected override void Destroyed()
    {
        if (augmentation != null) Fighter.StatAugmentations.Remove(augmentation);
    }

    public sealed class StatAugmentation(Stat stat, float value)
    {
        public Stat Stat { get; } = stat;
        public float Value { get; set; } = value;
    }
}
