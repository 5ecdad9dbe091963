namespace Vell.Balance;

/// <summary>How often each alien wins in the player's hands and in the computer's.</summary>
public sealed class AlienTable(int aliens)
{
    readonly (int Won, int Fought)[] players = new (int, int)[aliens], computers = new (int, int)[aliens];

    public void Add(Bout bout, BattleReport report)
    {
        ref var player = ref players[bout.Players[0].Alien];
        ref var computer = ref computers[bout.Opponents[0].Alien];
        player = (player.Won + (report.PlayerWon ? 1 : 0), player.Fought + 1);
        computer = (computer.Won + (report.PlayerWon ? 0 : 1), computer.Fought + 1);
    }

    public float Players(int alien) => Rate(players[alien]);
    public float Computers(int alien) => Rate(computers[alien]);
    public float Mean(int alien) => (Players(alien) + Computers(alien)) / 2;

    static float Rate((int Won, int Fought) count) => count.Won / (float)Math.Max(1, count.Fought);
}
