namespace Vell.Balance;

/// <summary>Three aliens of one kind against three of another: each pair meets as often as any other.</summary>
public sealed class Duels(Teams teams, int level)
{
    /// <summary>Shares no factor with the number of pairs, so that a few bouts are spread over all of them.</summary>
    const long Step = 211;

    readonly int stars = teams.StarsFor(level);

    public Bout Make(int index, Habits habits)
    {
        int others = teams.Aliens.Count - 1, pairs = teams.Aliens.Count * others;
        int pair = (int)(index * Step % pairs), left = pair / others, right = pair % others;
        if (right >= left) right++;
        int round = index / pairs;
        return teams.CreateBout(index, level, CreateTeam(left, round % 2), CreateTeam(right, round / 2 % 2)) with { Habits = habits };
    }

    Fighter[] CreateTeam(int alien, int form) => [.. Enumerable.Repeat(new Fighter(alien, level, stars, form), 3)];
}
