namespace Vell.Balance;

/// <summary>Simulates players who return every day, three times for twelve minutes. They pay nothing and watch no videos.</summary>
static class Weeks
{
    const int VisitsPerDay = 3;

    static readonly TimeSpan visitLength = TimeSpan.FromMinutes(12), pauseLength = TimeSpan.FromHours(4), dayLength = TimeSpan.FromDays(1);

    /// <summary>Returns the battles of each day, as <see cref="NewPlayer.Play"/> does, and what the player had at its end.</summary>
    public static List<(List<(int Node, bool IsWon)> Battles, Standing StandingAtEnd)> Simulate(int seed, int days)
    {
        var results = new List<(List<(int, bool)>, Standing)>();
        var clock = new ManualClock();
        // The player's data, from which the game continues on the next day.
        string folder = Directory.CreateTempSubdirectory("vell-weeks-").FullName;
        for (int today = 0, battleCount = 0; today < days; today++)
        {
            var morning = clock.GetUtcNow();
            var battles = new List<(int, bool)>();
            using (var player = new NewPlayer(seed, folder, clock, battleCount))
            {
                for (int i = 0; i < VisitsPerDay; i++)
                {
                    player.StartVisit();
                    battles.AddRange(player.Play(visitLength));
                    player.SpendEverything();
                    if (i < VisitsPerDay - 1) clock.Advance(pauseLength);
                }
                results.Add((battles, player.Standing));
                battleCount += battles.Count;
            }
            clock.Advance(dayLength - (clock.GetUtcNow() - morning));
        }
        Directory.Delete(folder, recursive: true);
        return results;
    }
}
