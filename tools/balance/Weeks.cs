namespace Vell.Balance;

/// <summary>Simulates players who return every day, three times for twelve minutes. They pay nothing and watch no videos.</summary>
static class Weeks
{
    const int Visits = 3;

    static readonly TimeSpan visit = TimeSpan.FromMinutes(12), pause = TimeSpan.FromHours(4), day = TimeSpan.FromDays(1);

    /// <summary>Returns the bouts of each day and what the player had in the evening.</summary>
    public static List<(List<(int Node, bool IsWon)> Bouts, Standing Evening)> Simulate(int seed, int days)
    {
        var reports = new List<(List<(int, bool)>, Standing)>();
        var clock = new ManualClock();
        string folder = Directory.CreateTempSubdirectory("vell-weeks-").FullName;
        for (int today = 0, boutCount = 0; today < days; today++)
        {
            var morning = clock.GetUtcNow();
            var bouts = new List<(int, bool)>();
            using (var player = new NewPlayer(seed, folder, clock, boutCount))
            {
                for (int i = 0; i < Visits; i++)
                {
                    player.Arrive();
                    bouts.AddRange(player.Play(visit));
                    player.Spend();
                    if (i < Visits - 1) clock.Advance(pause);
                }
                reports.Add((bouts, player.Standing));
                boutCount += bouts.Count;
            }
            clock.Advance(day - (clock.GetUtcNow() - morning));
        }
        Directory.Delete(folder, recursive: true);
        return reports;
    }
}
