using Vell.Game.Profile;

namespace Vell.Tests.Profile;

/// <summary>Generates random changes that a player could make, and calculates on its own what the profile has to contain afterwards.</summary>
sealed class ExpectedProfile(EconomyScriptable economy)
{
    readonly Random random = new(1);
    readonly int[] currencies = new int[2];
    readonly List<Alien> aliens = [];
    int aliensEver;

    public IGameProfileModRequestItem[] Change() => random.Next(6) switch
    {
        0 when aliens.Count > 0 => LevelUp(aliens[random.Next(aliens.Count)]),
        1 when aliens.Count > 0 => Learn(aliens[random.Next(aliens.Count)]),
        2 when aliens.Count > 3 => Sell(aliens[random.Next(aliens.Count)]),
        3 => Find(),
        _ => [.. Earn((CurrencyType)random.Next(2), random.Next(100)), .. Earn(CurrencyType.BasicCurrency, -random.Next(currencies[0] + 1))],
    };

    public IEnumerable<string> Describe() => Enum.GetValues<CurrencyType>().Select(type => $"{type} {currencies[(int)type]}")
        .Concat(aliens.Select(alien => $"alien {alien.Id} rhamok tier 2 level {alien.Level} xp {alien.XP}")).Order();

    IGameProfileModRequestItem[] Earn(CurrencyType type, int amount)
    {
        currencies[(int)type] += amount;
        if (amount == 0) return [];
        return [amount > 0 ? new ProfileRequestItemAddCurrency(type, amount) : new ProfileRequestItemRemoveCurrency(type, amount)];
    }

    IGameProfileModRequestItem[] Find()
    {
        aliens.Add(new($"alien-{aliensEver++}"));
        return [new ProfileRequestItemAddAlien("rhamok", "0", aliens[^1].Id, tier: 2, level: 1)];
    }

    IGameProfileModRequestItem[] Learn(Alien alien)
    {
        int xp = random.Next(1, 80);
        alien.XP += xp;
        return [new ProfileRequestItemAddAlienXP(alien.Id, xp)];
    }

    IGameProfileModRequestItem[] LevelUp(Alien alien)
    {
        int price = economy.GetLevelUpgradeCost(alien.Level, CurrencyType.BasicCurrency);
        if (alien.Level == 10 || price > currencies[0]) return Learn(alien);
        alien.Level++;
        if (alien.XP >= 100) alien.XP -= 100;
        return [new ProfileRequestItemLevelUpAlien(alien.Id, 1), .. Earn(CurrencyType.BasicCurrency, -price)];
    }

    IGameProfileModRequestItem[] Sell(Alien alien)
    {
        aliens.Remove(alien);
        return [new ProfileRequestItemRemoveAlien(alien.Id), .. Earn(CurrencyType.PremiumCurrency, 10)];
    }

    sealed class Alien(string id)
    {
        public string Id => id;
        public int Level { get; set; } = 1;
        public int XP { get; set; }
    }
}
