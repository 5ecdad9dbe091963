namespace Vell.Game.Model;

/// <summary>How many points an alien has: those it begins with and those it gained by growing.</summary>
static class AlienGrowth
{
    public static int GetBasePoints(IAlienBase forBase, AlienStatType andType) => andType switch
    {
        AlienStatType.Smart => forBase.BaseSmartPoints,
        AlienStatType.Speed => forBase.BaseSpeedPoints,
        AlienStatType.Strength => forBase.BaseStrengthPoints,
        AlienStatType.Health => forBase.BaseHealthPoints,
        _ => 0,
    };

    public static int GetGrowthPoints(int level, int tier, IAlienBase forBase, AlienStatType andType, StatBalanceScriptable balance)
    {
        var rank = forBase.GetGrowthDescriptors(andType);
        bool isHealth = andType == AlienStatType.Health;
        int points = isHealth
            ? GetGrowthStatDictionary(level, forBase.HealthStatGrowthDetails, forBase.HealthStatGrowthPattern)[rank]
            : GetGrowthStatDictionary(level, forBase.TileStatGrowthDetails, forBase.TileStatGrowthPattern)[rank];

        foreach (var profile in isHealth ? forBase.HealthStatGenericAddativeGrowthProfiles : forBase.TileStatGenericAddativeGrowthProfiles)
            points += GetBonusPoints(profile, level, rank);

        var tierProfile = isHealth ? forBase.HealthStatTierAddativeGrowthProfile : forBase.TileStatTierAddativeGrowthProfile;
        return points + GetBonusPoints(tierProfile, level, rank) * balance.GetTierGrowthMultiplier(tier);
    }

    /// <summary>Returns the points that a stat of each rank has gained by steady growth.</summary>
    public static Dictionary<StatTypeGrowthDescriptors, int> GetGrowthStatDictionary(
        int forLevel, IReadOnlyList<AlienStatGrowthDetail> withDetails, StatTypeGrowthPattern andPattern)
    {
        var points = Enum.GetValues<StatTypeGrowthDescriptors>().ToDictionary(rank => rank, _ => 0);
        var bands = withDetails.OrderBy(band => band.LevelStart).ToArray();
        var pattern = andPattern.TypeGrowthPatterns;
        int current = 0;
        for (int step = 0; step < forLevel; step++)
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
