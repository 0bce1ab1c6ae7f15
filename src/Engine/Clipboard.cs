namespace Oravine.Engine;

/// <summary>The machine's clipboard; without a window, one that only the program itself sees.</summary>
public static class Clipboard
{
    private static string _kept = "";

    public static string Text
    {
        get => Read?.Invoke() ?? _kept;
        set
        {
            _kept = value;
            Write?.Invoke(value);
        }
    }

    internal static Func<string>? Read { get; set; }

    internal static Action<string>? Write { get; set; }
}
