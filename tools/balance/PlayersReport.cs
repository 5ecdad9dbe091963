namespace Vell.Balance;

/// <summary>Lets new players live and writes down how they get on.</summary>
/// <param name="first">Number of the first one.</param>
sealed class PlayersReport(int threads, int first)
{
    /// <summary>Percent of the bouts in a new player's first hour.</summary>
    static readonly Aim winnable = new(75, 85);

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
        var lives = ForEach(players, seed => Weeks.Simulate(seed, days));
        Console.WriteLine($"{players} players who come back\n day  bouts   won  story  stars  level  crystals   coins   gems  challenges done");
        for (int day = 0; day < days; day++)
        {
            var today = lives.Select(life => life[day]).ToList();
            double won = GetWinPercentage(today.SelectMany(static player => player.Bouts));
            Console.WriteLine($"{day + 1,4}  {today.Average(static player => player.Bouts.Count),5:0}  {won,3:0} %  {Mean(static now => now.StoryWon),5:0}  {Mean(static now => now.Stars),5:0.0}  "
                + $"{Mean(static now => now.Level),5:0}  {Mean(static now => now.Crystals),8:0}  {Mean(static now => now.Coins),6:0}  {Mean(static now => now.Gems),5:0}  "
                + $"{Mean(static now => now.Challenges) * 100,3:0} %");

            double Mean(Func<Standing, double> figure) => today.Average(player => figure(player.Evening));
        }
        Console.WriteLine();
        PrintNodes([.. lives.Select(static life => life.SelectMany(static day => day.Bouts).ToList())]);
    }

    /// <summary>Each node of the story. 0: bouts beside it.</summary>
    static void PrintNodes(List<(int Node, bool IsWon)>[] lives)
    {
        Console.WriteLine("node     bouts   won   at first try   players who beat it");
        foreach (var node in lives.SelectMany(static life => life).GroupBy(static bout => bout.Node).OrderBy(static node => node.Key))
        {
            var firstTries = lives.SelectMany(life => life.Where(bout => bout.Node == node.Key).Take(1));
            Console.WriteLine($"{node.Key,4}  {node.Count(),8}  {GetWinPercentage(node),3:0} %   {GetWinPercentage(firstTries),10:0} %"
                + $"   {lives.Count(life => life.Contains((node.Key, true))),4}");
        }
    }

    T[] ForEach<T>(int count, Func<int, T> live)
    {
        var results = new T[count];
        int next = -1;
        var workers = Enumerable.Range(0, threads).Select(_ => new Thread(Work)).ToList();
        workers.ForEach(static worker => worker.Start());
        workers.ForEach(static worker => worker.Join());
        return results;

        void Work()
        {
            for (int i; (i = Interlocked.Increment(ref next)) < count;) results[i] = live(first + i);
        }
    }

    static double GetWinPercentage(IEnumerable<(int Node, bool IsWon)> bouts) => bouts.Average(static bout => bout.IsWon ? 100.0 : 0);
}
