using Vell.Newcomer;

const string Usage = """
    Lets somebody who doesn't know the game play it without a window, as fast as it goes, and says how far they come. In between the game is
    closed or killed. Answers 1 when something was lost, stuck, or logged as an error.

      dotnet run -c Release --project tools/newcomer -- [options]

      --minutes N     of the game's time, for each window size (default: 120)
      --sizes N       how many window sizes, at most 5 (default: 5)
      --seed N        the same chance every time (default: 1)
      --diary         also everything that the player does
      --rounds N      instead: menu, map and bout N times, and how much memory is in use after each
    """;

int GetNumber(string name, int defaultValue)
{
    int index = Array.IndexOf(args, name);
    return index >= 0 && index + 1 < args.Length ? int.Parse(args[index + 1]) : defaultValue;
}

// Journey starts this program again for each run of the game.
if (args is ["--run", ..]) return new Run(args[1..]).Play();
if (args.Contains("--help"))
{
    Console.WriteLine(Usage);
    return 0;
}
if (GetNumber("--rounds", 0) is > 0 and var rounds) return MemoryWatch.Play(rounds);
return new Journey(GetNumber("--seed", 1), GetNumber("--minutes", 120), args.Contains("--diary")).Play(GetNumber("--sizes", 5)) ? 0 : 1;
