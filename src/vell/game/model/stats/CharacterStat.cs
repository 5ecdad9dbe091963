using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Model;

/// <summary>A stat of a hero or an alien: a base value and the bonuses that are currently in effect.</summary>
public sealed class CharacterStat(int baseStatValue)
{
    readonly List<StatBonus> bonuses = [];

    public int BaseStatValue => baseStatValue;
    public IReadOnlyList<StatBonus> BonusStat => bonuses;
    public int TotalStatValue => GetStatValueExcludeReasons();

    /// <summary>Adds a bonus that counts until it is finished.</summary>
    public StatBonus GenerateStatBonusLens(StatBonusType statBonusType, CharacterStatChangeReason statChangeReason, float bonusAmount)
    {
        var bonus = new StatBonus(statBonusType, statChangeReason, bonusAmount);
        bonuses.Add(bonus);
        bonus.Always(() => bonuses.Remove(bonus));
        return bonus;
    }

    public int GetStatValueExcludeReasons(params ReadOnlySpan<CharacterStatChangeReason> reasons) => Total(reasons, areIncluded: false);

    public int GetStatValueIncludeReasons(params ReadOnlySpan<CharacterStatChangeReason> reasons) => Total(reasons, areIncluded: true);

    int Total(ReadOnlySpan<CharacterStatChangeReason> reasons, bool areIncluded)
    {
        double added = 0, multiplied = 0;
        foreach (var bonus in bonuses)
        {
            if (reasons.Contains(bonus.StatChangeReason) != areIncluded) continue;
            if (bonus.StatBonusType == StatBonusType.Addition) added += bonus.bonusAmount;
            else multiplied += bonus.bonusAmount;
        }
        // Don't simplify the mix of double and single precision: totals close to a whole number would be rounded differently, which changes some stats by 1.
        float scaled = ((float)multiplied + 1) * baseStatValue;
        return (int)MathF.Floor((float)added + scaled);
    }
}

public enum StatBonusType
{
    Addition,

    /// <summary>Adds a fraction of the base value.</summary>
    MultiplyBase,
}

public enum CharacterStatChangeReason
{
    Event,
    Buff,
    Weapon,

    /// <summary>The bonus that an alien gets from its hero.</summary>
    Bonus,
}

public sealed class StatBonus(StatBonusType statBonusType, CharacterStatChangeReason statChangeReason, float bonusAmount) : Lens
{
    public readonly StatBonusType StatBonusType = statBonusType;
    public readonly CharacterStatChangeReason StatChangeReason = statChangeReason;
    public readonly float bonusAmount = bonusAmount;
}
