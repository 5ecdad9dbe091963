using Vell.Game.Profile;

namespace Vell.Tests.Profile;

/// <summary>Generates random changes that a player could make, and calculates on its own what the profile has to contain afterwards.</summary>
sealed class ExpectedProfile(EconomyScriptable economy)
{
    /// <summary>Of an alien with two stars, which all have here.</summary>
    const int HighestLevel = 10;
    const int ExperiencePerLevel = 100;

    readonly Random random = new(1);

    /// <summary>The amount of each <see cref="CurrencyType"/>. The first one is coins.</summary>
    readonly int[] currencies = new int[2];
    readonly List<Alien> aliens = [];

    /// <summary>Including those that have been sold.</summary>
    int totalAlienCount;

    public IGameProfileModRequestItem[] CreateRandomChange() => random.Next(6) switch
    {
        0 when aliens.Count > 0 => LevelUp(aliens[random.Next(aliens.Count)]),
        1 when aliens.Count > 0 => AddExperience(aliens[random.Next(aliens.Count)]),
        2 when aliens.Count > 3 => Sell(aliens[random.Next(aliens.Count)]),
        3 => AddAlien(),
        _ => [.. ChangeCurrency((CurrencyType)random.Next(2), random.Next(100)), .. ChangeCurrency(CurrencyType.BasicCurrency, -random.Next(currencies[0] + 1))],
    };

    public IEnumerable<string> Describe() => Enum.GetValues<CurrencyType>().Select(type => $"{type} {currencies[(int)type]}")
        .Concat(aliens.Select(alien => $"alien {alien.Id} rhamok tier 2 level {alien.Level} xp {alien.XP}")).Order();

    IGameProfileModRequestItem[] ChangeCurrency(CurrencyType type, int amount)
    {
        currencies[(int)type] += amount;
        if (amount == 0) return [];
        return [amount > 0 ? new ProfileRequestItemAddCurrency(type, amount) : new ProfileRequestItemRemoveCurrency(type, amount)];
    }

    IGameProfileModRequestItem[] AddAlien()
    {
        aliens.Add(new($"alien-{totalAlienCount++}"));
        return [new ProfileRequestItemAddAlien("rhamok", "0", aliens[^1].Id, tier: 2, level: 1)];
    }

    IGameProfileModRequestItem[] AddExperience(Alien alien)
    {
        int xp = random.Next(1, 80);
        alien.XP += xp;
        return [new ProfileRequestItemAddAlienXP(alien.Id, xp)];
    }

    IGameProfileModRequestItem[] LevelUp(Alien alien)
    {
        int price = economy.GetLevelUpgradeCost(alien.Level, CurrencyType.BasicCurrency);
        if (alien.Level == HighestLevel || price > currencies[0]) return AddExperience(alien);
        alien.Level++;
        // A level that was bought without enough experience doesn't consume any.
        if (alien.XP >= ExperiencePerLevel) alien.XP -= ExperiencePerLevel;
        return [new ProfileRequestItemLevelUpAlien(alien.Id, 1), .. ChangeCurrency(CurrencyType.BasicCurrency, -price)];
    }

    IGameProfileModRequestItem[] Sell(Alien alien)
    {
        aliens.Remove(alien);
        // The price is arbitrary.
        return [new ProfileRequestItemRemoveAlien(alien.Id), .. ChangeCurrency(CurrencyType.PremiumCurrency, 10)];
    }

    sealed class Alien(string id)
    {
        public string Id => id;
        public int Level { get; set; } = 1;
        public int XP { get; set; }
    }
}
