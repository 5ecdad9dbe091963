namespace Vell.Game.Model;

/// <summary>How many points an alien has: those it begins with and those it gained by growing.</summary>
static class AlienGrowth
{
    public static int GetBasePoints(IAlienBase alienBase, AlienStatType type) => type switch
    {
        AlienStatType.Smart => alienBase.BaseSmartPoints,
        AlienStatType.Speed => alienBase.BaseSpeedPoints,
        AlienStatType.Strength => alienBase.BaseStrengthPoints,
        AlienStatType.Health => alienBase.BaseHealthPoints,
        _ => 0,
    };

    public static int GetGrowthPoints(int level, int tier, IAlienBase alienBase, AlienStatType type, StatBalanceScriptable balance)
    {
        var rank = alienBase.GetGrowthDescriptors(type);
        bool isHealth = type == AlienStatType.Health;
        int points = isHealth
            ? GetGrowthStatDictionary(level, alienBase.HealthStatGrowthDetails, alienBase.HealthStatGrowthPattern)[rank]
            : GetGrowthStatDictionary(level, alienBase.TileStatGrowthDetails, alienBase.TileStatGrowthPattern)[rank];

        foreach (var profile in isHealth ? alienBase.HealthStatGenericAddativeGrowthProfiles : alienBase.TileStatGenericAddativeGrowthProfiles)
            points += GetBonusPoints(profile, level, rank);

        var tierProfile = isHealth ? alienBase.HealthStatTierAddativeGrowthProfile : alienBase.TileStatTierAddativeGrowthProfile;
        return points + GetBonusPoints(tierProfile, level, rank) * balance.GetTierGrowthMultiplier(tier);
    }

    /// <summary>Returns the points that a stat of each rank has gained by steady growth.</summary>
    public static Dictionary<StatTypeGrowthDescriptors, int> GetGrowthStatDictionary(
        int level, IReadOnlyList<AlienStatGrowthDetail> withDetails, StatTypeGrowthPattern growthPattern)
    {
        var points = Enum.GetValues<StatTypeGrowthDescriptors>().ToDictionary(rank => rank, _ => 0);
        var bands = withDetails.OrderBy(band => band.LevelStart).ToArray();
        var pattern = growthPattern.TypeGrowthPatterns;
        int current = 0;
        for (int step = 0; step < level; step++)
        {
            foreach (var rank in pattern[step % pattern.Count].GrowthDescriptors) points[rank] += bands[current].GrowthPointValue;
            // The step with the number LevelStart still uses the previous band. Each step advances by at most one band, so that none is skipped.
            if (current + 1 < bands.Length && step >= bands[current + 1].LevelStart) current++;
        }
        return points;
    }

    static int GetBonusPoints(StatAddativeGrowthProfile profile, int level, StatTypeGrowthDescriptors rank) =>
        profile.AddativeGrowthDetails
            .Where(bonus => level >= bonus.AddativeToLevel && bonus.GrowthTypeDescriptors.GrowthDescriptors.Contains(rank))
            .Sum(bonus => bonus.PointsBonus);
}
