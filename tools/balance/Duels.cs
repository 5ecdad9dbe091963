namespace Vell.Balance;

/// <summary>Creates battles between three aliens of one kind and three of another. Each pair of kinds meets equally often.</summary>
public sealed class Duels(Teams teams, int level)
{
    /// <summary>Has no common factor with the number of pairs, so that even a few battles are spread over all pairs.</summary>
    const long PairStep = 211;

    readonly int stars = teams.GetUsualStars(level);

    /// <param name="index">The number of the battle. The same number always gives the same battle.</param>
    public BattleSetup Make(int index, Habits habits)
    {
        int opponentsPerAlien = teams.Aliens.Count - 1, pairCount = teams.Aliens.Count * opponentsPerAlien;
        int pair = (int)(index * PairStep % pairCount), playerAlien = pair / opponentsPerAlien, opponentAlien = pair % opponentsPerAlien;
        // Skips the player's own kind of alien.
        if (opponentAlien >= playerAlien) opponentAlien++;
        // In four rounds, each pair meets in all combinations of the two forms.
        int round = index / pairCount;
        return teams.CreateBattle(index, level, CreateTeam(playerAlien, round % 2), CreateTeam(opponentAlien, round / 2 % 2)) with { Habits = habits };
    }

    Fighter[] CreateTeam(int alien, int form) => [.. Enumerable.Repeat(new Fighter(alien, level, stars, form), 3)];
}
