using Vell.Play;

PlayOptions options;
try
{
    options = PlayOptions.Parse(args);
}
catch (FormatException mistake)
{
    Console.Error.WriteLine($"{mistake.Message}; --help shows what there is");
    return 2;
}
if (options.Help)
{
    Console.WriteLine(PlayOptions.Usage);
    return 0;
}
return 0;
