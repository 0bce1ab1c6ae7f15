namespace Oravine.Engine.Input;

/// <summary>The keys that are down, and what is typed.</summary>
public static class Keys
{
    private static readonly HashSet<Key> Down = [];
    private static readonly HashSet<Key> New = [];

    /// <summary>A key went down, or repeats itself while it is held.</summary>
    public static event Action<Key>? Pressed;

    /// <summary>A character was written.</summary>
    public static event Action<string>? Typed;

    public static bool IsDown(Key key) => Down.Contains(key);

    internal static bool IsNew(Key key) => New.Contains(key);

    internal static void BeginFrame() => New.Clear();

    internal static void Handle(InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.KeyDown:
                if (Down.Add(input.Key))
                    New.Add(input.Key);
                Pressed?.Invoke(input.Key);
                break;
            case InputKind.KeyUp:
                Down.Remove(input.Key);
                break;
            case InputKind.Character:
                Typed?.Invoke(char.ConvertFromUtf32(input.Character));
                break;
        }
    }

    internal static void Clear() => Down.Clear();
}
