namespace Oravine.Game.Base.Foundation;

/// <summary>A phone's own classes, reached by their names.</summary>
public interface IAndroidBridge
{
    object CurrentActivity { get; }

    object? CallStatic(string className, string methodName, params object?[] arguments);

    object? Call(object target, string methodName, params object?[] arguments);
}

/// <summary>Calls into the platform on a phone. A desktop has no bridge, and every call fails.</summary>
public static class AndroidUtil
{
    private static IAndroidBridge? _bridge;
    private static object? _activity;

    static AndroidUtil() => Stage.Closed += static () => (_bridge, _activity) = (null, null);

    public static IAndroidBridge Bridge
    {
        get => _bridge ?? throw new PlatformNotSupportedException("This is no phone");
        set => (_bridge, _activity) = (value, null);
    }

    public static bool IsAvailable => _bridge != null;

    public static object Activity => _activity ??= GetActivity();

    public static object GetActivity() => Bridge.CurrentActivity;

    /// <summary>A failure is logged.</summary>
    public static void MakeStaticFunctionCall(string javaClassName, string methodName) => MakeStaticFunctionCall<object>(javaClassName, methodName);

    /// <summary>A failure is logged, and gives the default.</summary>
    public static T? MakeStaticFunctionCall<T>(string javaClassName, string methodName)
    {
        try
        {
            return (T?)Bridge.CallStatic(javaClassName, methodName);
        }
        catch (Exception e)
        {
            Log.Error($"[AndroidUtil] - {(e.InnerException is { Message.Length: > 0 } inner ? inner : e).Message}");
            return default;
        }
    }
}

/// <summary>A phone's key store, of which the game uses nothing.</summary>
public sealed class KeyChain;
