using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Kits;

/// <summary>An object that is bound nowhere: the root container builds one when it is first asked for, and a game that starts over gets a new one.</summary>
public abstract class AutoSingleton<T> where T : AutoSingleton<T>
{
    private static T? _instance;
    private static Container? _builtBy;

    public static T Instance => _instance != null && _builtBy == QiroApplication.RootContainer ? _instance : CreateInstanceOfT();

    /// <summary>Builds another, which takes the place of the present one.</summary>
    public static T CreateInstanceOfT()
    {
        var root = QiroApplication.RootContainer;
        (_instance, _builtBy) = (root.Create<T>(), root);
        return _instance;
    }

    public static void ResetStaticInstance() => (_instance, _builtBy) = (null, null);
}
