using System.Globalization;
using Oravine.Tools.Boards;

// Works on boards without a window. See Usage below.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

const string Usage = """
    Usage:
      check FILE..                                    lists what makes a board broken or unwinnable
      play FILE --taps "q0@0.5 h1@12" --seconds 30    taps queue column 0 at 0.5 s, holder slot 1 at 12 s (e: extra holder)
      solve FILE [--patience 60]                      finds taps that win, in the given seconds
      rate FILE.. [--games 50] [--streak]             tells how often players win who do not think ahead (--streak: with all that a full booster streak brings)
      shake FILE.. [--boards 4000] [--seed 1]         changes boards at random: each must be refused, or end without a crash
      make PICTURE.. [--patience 60] [--seed 1]       makes boards from pictures and the wishes below them
    """;

try
{
    return args switch
    {
        ["check", _, ..] => CheckCommand.Run(args[1..]),
        ["play", var file, .. var options] => PlayCommand.Run(file, options),
        ["solve", var file, .. var options] => SolveCommand.Run(file, options),
        ["rate", _, ..] => RateCommand.Run(Options.Files(args[1..]), args),
        ["shake", _, ..] => ShakeCommand.Run(Options.Files(args[1..]), args),
        ["make", _, ..] => MakeCommand.Run(Options.Files(args[1..]), args),
        _ => Fail(Usage),
    };
}
catch (Exception problem) when (problem is InvalidDataException or IOException or UnauthorizedAccessException or FormatException)
{
    return Fail(problem.Message);
}

static int Fail(string message)
{
    Console.Error.WriteLine(message);
    return 2;
}
