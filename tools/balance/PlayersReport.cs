namespace Vell.Balance;

/// <summary>Simulates new players and prints how they get on.</summary>
/// <param name="firstSeed">The random seed of the first player.</param>
sealed class PlayersReport(int threads, int firstSeed)
{
    /// <summary>The percentage of bouts that a new player should win in the first hour.</summary>
    static readonly TargetRange winnable = new(75, 85);

    public void PrintFirstHour(int players)
    {
        var hours = ForEach(players, static seed =>
        {
            using var player = new NewPlayer(seed);
            return player.Play(TimeSpan.FromHours(1)).ToList();
        });
        var bouts = hours.SelectMany(static hour => hour).ToList();
        double wins = GetWinPercentage(bouts);
        Console.WriteLine($"first hour of {players} new players: {bouts.Count / players} bouts, {wins:0} % won, {winnable.From} to {winnable.To} {(winnable.IsMetBy((float)wins) ? "" : "<--")}");
        PrintNodes(hours);
    }

    public void PrintWeeks(int players, int days)
    {
        var histories = ForEach(players, seed => Weeks.Simulate(seed, days));
        Console.WriteLine($"{players} players who come back\n day  bouts   won  story  stars  level  crystals   coins   gems  challenges done");
        for (int day = 0; day < days; day++)
        {
            var today = histories.Select(history => history[day]).ToList();
            double winPercentage = GetWinPercentage(today.SelectMany(static player => player.Bouts));
            Console.WriteLine($"{day + 1,4}  {today.Average(static player => player.Bouts.Count),5:0}  {winPercentage,3:0} %  {Mean(static standing => standing.StoryWon),5:0}  {Mean(static standing => standing.Stars),5:0.0}  "
                + $"{Mean(static standing => standing.Level),5:0}  {Mean(static standing => standing.Crystals),8:0}  {Mean(static standing => standing.Coins),6:0}  {Mean(static standing => standing.Gems),5:0}  "
                + $"{Mean(static standing => standing.Challenges) * 100,3:0} %");

            double Mean(Func<Standing, double> getValue) => today.Average(player => getValue(player.Evening));
        }
        Console.WriteLine();
        PrintNodes([.. histories.Select(static history => history.SelectMany(static day => day.Bouts).ToList())]);
    }

    /// <summary>Prints the results at each node of the story. Node 0 stands for all bouts besides the story.</summary>
    static void PrintNodes(List<(int Node, bool IsWon)>[] histories)
    {
        Console.WriteLine("node     bouts   won   at first try   players who beat it");
        foreach (var node in histories.SelectMany(static history => history).GroupBy(static bout => bout.Node).OrderBy(static node => node.Key))
        {
            var firstTries = histories.SelectMany(history => history.Where(bout => bout.Node == node.Key).Take(1));
            Console.WriteLine($"{node.Key,4}  {node.Count(),8}  {GetWinPercentage(node),3:0} %   {GetWinPercentage(firstTries),10:0} %"
                + $"   {histories.Count(history => history.Contains((node.Key, true))),4}");
        }
    }

    T[] ForEach<T>(int count, Func<int, T> simulate)
    {
        var results = new T[count];
        int next = -1;
        var workers = Enumerable.Range(0, threads).Select(_ => new Thread(Work)).ToList();
        workers.ForEach(static worker => worker.Start());
        workers.ForEach(static worker => worker.Join());
        return results;

        void Work()
        {
            for (int i; (i = Interlocked.Increment(ref next)) < count;) results[i] = simulate(firstSeed + i);
        }
    }

    static double GetWinPercentage(IEnumerable<(int Node, bool IsWon)> bouts) => bouts.Average(static bout => bout.IsWon ? 100.0 : 0);
}
