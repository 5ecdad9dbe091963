namespace Vell.Game.Model;

/// <summary>The gauges of an alien in the arena.</summary>
public enum CombatTorkMeterType
{
    /// <summary>Health.</summary>
    Burst,
    Stamina,
    Stability,
}

/// <summary>
/// The combat stats of an alien, of a team or of the whole battle. Modifiers of the parent bag affect this one, too. The distortions are factors, which
/// are 1 without modifiers; the other stats are 0.
/// </summary>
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
