/*
 * Dispatches on the arguments: a child process plays one run, --rounds starts the memory check,
 * and otherwise Journey plays and starts those children.
 */
using Vell.Newcomer;
using Vell.Tools;

const string Usage = """
    Simulates a new player without a window, much faster than in real time, and prints the player's progress. The game is closed or killed
    again and again. The exit code is 1 if progress was lost, the player got stuck, or an error was logged.

    Usage: dotnet run -c Release --project tools/newcomer -- [options]

      --minutes N     play for N minutes of the game's time at each window size (default: 120)
      --sizes N       use only the first N of 5 window sizes (default: 5)
      --seed N        use other random numbers; the same N always gives the same game (default: 1)
      --diary         also print everything that the player does
      --rounds N      only go from the menu to the map and to a battle N times, and print the memory in use after each round
    """;

// Journey starts this program again for each run of the game.
if (args is ["--run", ..]) return new Run(args[1..]).Play();
// Comes after the --run check because a child's arguments are positional, not options.
var options = new ToolOptions(args, Usage, ["--minutes", "--sizes", "--seed", "--rounds"], "--diary");
// Without --rounds the number is 0, which fails the pattern and leads on to Journey. With 3,
// MemoryWatch plays three rounds and the other options have no effect.
if (options.GetNumber("--rounds", 0, least: 0) is > 0 and var rounds) return MemoryWatch.Play(rounds);
// The limit of 5 matches the number of Journey's screen sizes.
return new Journey(options.GetNumber("--seed", 1, least: int.MinValue), options.GetNumber("--minutes", 120), options.Has("--diary"))
    .Play(options.GetNumber("--sizes", 5, most: 5)) ? 0 : 1;
