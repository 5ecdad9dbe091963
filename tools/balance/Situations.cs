namespace Vell.Balance;

/// <summary>A kind of bout that the game promises to be so hard and no harder.</summary>
public sealed record Situation(string Name, string Aim, Func<int, Bout> Make);

/// <summary>What players meet on their way, with teams drawn by chance.</summary>
public sealed class Situations(Teams teams)
{
    const int UsualLevel = 16;

    public IEnumerable<Situation> All =>
    [
        new("first bout", "nearly all", FirstBout),
        new("first bout, newcomer", "nearly all", seed => FirstBout(seed) with { Habits = Habits.Newcomer }),
        Even(1, "Steady"), Even(8, "Steady"), Even(UsualLevel, "Steady"), Even(25, "Keen"), Even(38, "Fierce"),
        new("five levels above", "+15", seed => Draw(seed, UsualLevel + 5, UsualLevel)),
        new("five levels below", "-15", seed => Draw(seed, UsualLevel - 5, UsualLevel)),
        new("a star more", "+15", seed => Draw(seed, UsualLevel, UsualLevel, moreStars: 1)),
        new("a star less", "-15", seed => Draw(seed, UsualLevel, UsualLevel, moreStars: -1)),
        new("the right type", "+15", seed => DrawTypes(seed, AlienTypeRelationship.ADVANTAGE)),
        new("the wrong type", "-15", seed => DrawTypes(seed, AlienTypeRelationship.DISADVANTAGE)),
    ];

    Situation Even(int level, string manner) => new($"even at level {level}", "60 %", seed => Draw(seed, level, level) with
    {
        Manner = manner,
        // Who has come so far has a good hero too.
        HeroStars = level > 20 ? teams.StarsFor(level) : 0,
    });

    Bout FirstBout(int seed)
    {
        Fighter[] opponents = [Fresh("sporrow") with { Form = 1 }, Fresh("drummox")];
        return new(seed, Habits.Average, [Fresh("rhamok"), Fresh("lumbell")], opponents, "Gentle", HeroStars: 1);
    }

    Fighter Fresh(string name) => new(teams.IndexOf(name), 1, 1, 0);

    Bout Draw(int seed, int playersLevel, int opponentsLevel, int moreStars = 0)
    {
        var random = new Random(seed);
        int stars = teams.StarsFor(opponentsLevel);
        return new(seed, Habits.Average, Three(random, playersLevel, stars + moreStars), Three(random, opponentsLevel, stars));
    }

    /// <summary>Three of one type against three of another.</summary>
    Bout DrawTypes(int seed, AlienTypeRelationship relationship)
    {
        var random = new Random(seed);
        var opponents = teams.Aliens[random.Next(teams.Aliens.Count)].AlienType!;
        int stars = teams.StarsFor(UsualLevel);
        return new(seed, Habits.Average,
            Three(random, UsualLevel, stars, alien => alien.CheckRelationshopAgainstAlienTypeID(opponents.AlienTypeId) == relationship),
            Three(random, UsualLevel, stars, alien => alien.AlienType == opponents));
    }

    Fighter[] Three(Random random, int level, int stars, Func<AlienBaseScriptable, bool>? allowed = null)
    {
        int[] aliens = [.. Enumerable.Range(0, teams.Aliens.Count).Where(alien => allowed == null || allowed(teams.Aliens[alien]))];
        random.Shuffle(aliens);
        return [.. aliens.Take(3).Select(alien => new Fighter(alien, level, stars, random.Next(2)))];
    }
}
