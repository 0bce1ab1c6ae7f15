using Oravine.Game.Base.Foundation;

namespace Oravine.Tools.Gallery;

/// <summary>
/// Marks a static method that gets a <see cref="TestGame"/> that has not started yet, and plays it up to what is to be seen.
/// A scene that only lays out a few views is a plain template.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class PlayedSceneAttribute(string name) : MarkAttribute
{
    public string Name => name;
}

/// <summary>All that the gallery can show. A feature adds a file of scenes, which a scan finds.</summary>
public static class Exhibits
{
    private const int Level = 12;

    private static readonly Dictionary<string, Action<TestGame>> Own = FindOwn();

    /// <summary>The gallery's own scenes.</summary>
    public static IEnumerable<string> Scenes => Own.Keys.Order(StringComparer.Ordinal);

    /// <summary>The gallery's scenes, and the game's templates and scenes.</summary>
    public static IEnumerable<string> Names => Scenes.Union(Templates.Keys).Union(SceneList.Names);

    /// <summary>Starts a game that shows what has this name.</summary>
    public static TestGame Open(string name) => Open(
        Own.GetValueOrDefault(name) ?? (Templates.Has(name) ? Showing(() => Templates.Create(name)) : game => Stage.Scenes.Load(name)));

    /// <summary>Starts a game that shows nothing but this.</summary>
    public static TestGame Open(Func<SceneObject> build) => Open(Showing(build));

    private static TestGame Open(Action<TestGame> play)
    {
        var game = new TestGame { Level = Level };
        try
        {
            play(game);
            // A player's log leaves warnings out, but whoever makes a screen wants them.
            CoreLogger.LogType |= ELogType.Warning;
            return game;
        }
        catch
        {
            game.AllowErrors("");
            game.Dispose();
            throw;
        }
    }

    private static Action<TestGame> Showing(Func<SceneObject> build) => game =>
    {
        game.Start().Screens.CloseAllScreensNow();
        CoreLogger.LogType |= ELogType.Warning;
        Stage.Add(build());
    };

    private static Dictionary<string, Action<TestGame>> FindOwn()
    {
        var scenes = OwnAssemblies.MethodsWith<PlayedSceneAttribute>()
            .ToDictionary(found => found.Attribute.Name, found => found.Method.CreateDelegate<Action<TestGame>>());
        foreach (var (method, template) in OwnAssemblies.MethodsWith<TemplateAttribute>().Where(found => found.Method.Module == typeof(Exhibits).Module))
            scenes.Add(template.Key, Showing(method.CreateDelegate<Func<SceneObject>>()));
        foreach (var (name, build) in TutorialScenes.All)
            scenes.Add(name, Showing(build));
        return scenes;
    }
}
