namespace Vell.Game.Model;

public enum CombatTorkMeterType
{
    Burst,
    Stamina,
    Stability,
}

/// <summary>The combat stats of one holder. Modifiers of the parent bag affect this one, too.</summary>
public sealed class StatBag
{
    public StatBag(StatBag? parent)
    {
        DamageDealtDistortion = Distortions(parent?.DamageDealtDistortion);
        DamageReceivedDistortion = Distortions(parent?.DamageReceivedDistortion);
        HealingAppliedDistortion = Distortions(parent?.HealingAppliedDistortion);
        DodgeChance = new(StatExtensions.AdditiveFromZero, parent?.DodgeChance);
        KnockbackResistance = new(StatExtensions.AdditiveFromZero, parent?.KnockbackResistance);
        ExtraStaminaDrain = new(StatExtensions.AdditiveFromZero, parent?.ExtraStaminaDrain);
    }

    public IReadOnlyDictionary<CombatTorkMeterType, Stat<float, float>> DamageDealtDistortion { get; }
    public IReadOnlyDictionary<CombatTorkMeterType, Stat<float, float>> DamageReceivedDistortion { get; }
    public IReadOnlyDictionary<CombatTorkMeterType, Stat<float, float>> HealingAppliedDistortion { get; }
    public Stat<float, float> DodgeChance { get; }
    public Stat<float, float> KnockbackResistance { get; }
    public Stat<int, int> ExtraStaminaDrain { get; }

    static Dictionary<CombatTorkMeterType, Stat<float, float>> Distortions(
        IReadOnlyDictionary<CombatTorkMeterType, Stat<float, float>>? parents) => Enum.GetValues<CombatTorkMeterType>().ToDictionary(
            meter => meter, meter => new Stat<float, float>(StatExtensions.MultiplyByOne, parents?[meter]));
}
