namespace Vell.Balance;

/// <summary>Simulates new players and prints how they get on.</summary>
/// <param name="firstSeed">The random seed of the first player.</param>
sealed class PlayersReport(int threads, int firstSeed)
{
    /// <summary>How many of the battles a new player should win in the first hour, in percent.</summary>
    static readonly TargetRange firstHourWins = new(75, 85);

    public void PrintFirstHour(int players)
    {
        var hours = SimulatePlayers(players, static seed =>
        {
            using var player = new NewPlayer(seed);
            return player.Play(TimeSpan.FromHours(1)).ToList();
        });
        var battles = hours.SelectMany(static hour => hour).ToList();
        double wins = GetWinPercentage(battles);
        Console.WriteLine($"First hour of {players} new players: {battles.Count / players} battles each, {wins:0} % won "
            + $"(target: {firstHourWins.From} to {firstHourWins.To}){(firstHourWins.IsMetBy((float)wins) ? "" : " <--")}\n");
        PrintNodes(hours);
    }

    public void PrintWeeks(int players, int days)
    {
        var histories = SimulatePlayers(players, seed => Weeks.Simulate(seed, days));
        Console.WriteLine($"{players} players who return every day: battles of the day, and the mean of what each player has at its end");
        Console.WriteLine(" day  battles  won  story  stars  level  crystals   coins   gems  challenges done");
        for (int day = 0; day < days; day++)
        {
            var today = histories.Select(history => history[day]).ToList();
            double winPercentage = GetWinPercentage(today.SelectMany(static player => player.Battles));
            // There is one challenge a day, so its mean is the share of players who completed it.
            Console.WriteLine($"{day + 1,4}  {today.Average(static player => player.Battles.Count),6:0}  {winPercentage,3:0} %  "
                + $"{Mean(static standing => standing.WonStoryNodes),5:0}  {Mean(static standing => standing.Stars),5:0.0}  {Mean(static standing => standing.Level),5:0}  "
                + $"{Mean(static standing => standing.Crystals),8:0}  {Mean(static standing => standing.Coins),6:0}  {Mean(static standing => standing.Gems),5:0}  "
                + $"{Mean(static standing => standing.CompletedChallenges) * 100,3:0} %");

            double Mean(Func<Standing, double> getValue) => today.Average(player => getValue(player.StandingAtEnd));
        }
        Console.WriteLine();
        PrintNodes([.. histories.Select(static history => history.SelectMany(static day => day.Battles).ToList())]);
    }

    /// <summary>Prints the results at each node of the story. Node 0 stands for all other battles.</summary>
    static void PrintNodes(List<(int Node, bool IsWon)>[] histories)
    {
        Console.WriteLine("Battles at each node of the story, counted from 1. Node 0 stands for all other battles");
        Console.WriteLine("node   battles   won   at the first attempt   players who won");
        foreach (var node in histories.SelectMany(static history => history).GroupBy(static battle => battle.Node).OrderBy(static node => node.Key))
        {
            // The first battle of each player at this node.
            var firstTries = histories.SelectMany(history => history.Where(battle => battle.Node == node.Key).Take(1));
            Console.WriteLine($"{node.Key,4}  {node.Count(),8}  {GetWinPercentage(node),3:0} %   {GetWinPercentage(firstTries),18:0} %"
                + $"   {histories.Count(history => history.Contains((node.Key, true))),4}");
        }
    }

    /// <summary>Simulates players in parallel and returns their results.</summary>
    T[] SimulatePlayers<T>(int count, Func<int, T> simulate) => Simulation.Run(count, threads, i => simulate(firstSeed + i));

    static double GetWinPercentage(IEnumerable<(int Node, bool IsWon)> battles) => battles.Average(static battle => battle.IsWon ? 100.0 : 0);
}
