using System.Diagnostics;
using Vell.Balance;

var watch = Stopwatch.StartNew();
var resources = new Resources(ContentFolder.Default);
for (int i = 0; i < 10; i++)
{
    MutableReport(i);
}

void MutableReport(int seed)
{
    using var first = new World { Resources = resources };
    var teams = new Teams(resources);
    var aliens = teams.Aliens;
    var random = new Random(seed);
    var left = aliens[random.Next(aliens.Count)];
    var right = aliens[random.Next(aliens.Count)];
    int stars = teams.StarsFor(12);
    var encounter = teams.Encounter(
        Enumerable.Range(0, 3).Select(_ => teams.Recipe(left, 12, stars, "0")), Enumerable.Range(0, 3).Select(_ => teams.Recipe(right, 12, stars, "0")), "Steady");
    double from = watch.Elapsed.TotalMilliseconds;
    using var battle = new SimulatedBattle(resources, encounter, Habits.Average, seed);
    double made = watch.Elapsed.TotalMilliseconds;
    var report = battle.Play();
    Console.WriteLine($"{left.BaseID} - {right.BaseID}: {report} setup {made - from:0} ms, play {watch.Elapsed.TotalMilliseconds - made:0} ms");
    foreach (var entry in battle.Entries.Where(e => e.Type != LogType.Log).Take(5)) Console.WriteLine(entry.Text + "\n" + entry.Error);
}
