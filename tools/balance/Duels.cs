namespace Vell.Balance;

/// <summary>Creates bouts between three aliens of one kind and three of another. Each pair of kinds meets equally often.</summary>
public sealed class Duels(Teams teams, int level)
{
    /// <summary>Has no common factor with the number of pairs, so that even a few bouts are spread over all pairs.</summary>
    const long Step = 211;

    readonly int stars = teams.StarsFor(level);

    public BattleSetup Make(int index, Habits habits)
    {
        int others = teams.Aliens.Count - 1, pairs = teams.Aliens.Count * others;
        int pair = (int)(index * Step % pairs), left = pair / others, right = pair % others;
        if (right >= left) right++;
        int round = index / pairs;
        return teams.CreateBout(index, level, CreateTeam(left, round % 2), CreateTeam(right, round / 2 % 2)) with { Habits = habits };
    }

    Fighter[] CreateTeam(int alien, int form) => [.. Enumerable.Repeat(new Fighter(alien, level, stars, form), 3)];
}
