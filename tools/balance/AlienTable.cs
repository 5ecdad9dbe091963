namespace Vell.Balance;

/// <summary>How often each alien wins in the player's hands and in the computer's.</summary>
public sealed class AlienTable(int aliens)
{
    /// <summary>Nobody should be better or worse than this, as the mean of both hands.</summary>
    const float Worst = .42f, Best = .58f;

    readonly (int Won, int Fought)[] players = new (int, int)[aliens], computers = new (int, int)[aliens];
    readonly float[] seconds = new float[aliens];

    public void Add(Bout bout, BattleReport report)
    {
        ref var player = ref players[bout.Players[0].Alien];
        ref var computer = ref computers[bout.Opponents[0].Alien];
        player = (player.Won + (report.PlayerWon ? 1 : 0), player.Fought + 1);
        computer = (computer.Won + (report.PlayerWon ? 0 : 1), computer.Fought + 1);
        seconds[bout.Players[0].Alien] += report.Seconds;
    }

    public void Print(IReadOnlyList<AlienBaseScriptable> names)
    {
        Console.WriteLine("alien        type    player's  computer's  mean   seconds");
        foreach (int alien in Enumerable.Range(0, aliens).OrderByDescending(Mean))
        {
            float mean = Mean(alien);
            Console.WriteLine($"{names[alien].BaseID,-12} {names[alien].AlienType!.AlienTypeId,-6} {Rate(players[alien]),8:0 %} {Rate(computers[alien]),10:0 %} "
                + $"{mean,7:0 %} {seconds[alien] / Math.Max(1, players[alien].Fought),8:0}{(mean is < Worst or > Best ? "  <--" : "")}");
        }
    }

    float Mean(int alien) => (Rate(players[alien]) + Rate(computers[alien])) / 2;

    static float Rate((int Won, int Fought) count) => count.Won / (float)Math.Max(1, count.Fought);
}
