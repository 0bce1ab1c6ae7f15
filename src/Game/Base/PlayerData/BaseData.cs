using Newtonsoft.Json;
using Oravine.Engine;
using Oravine.Engine.Scenes;
using Oravine.Engine.Storage;
using Oravine.Engine.Time;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.PlayerData;

/// <summary>What all areas of the player's data share: their single instances, and when they reach the disk.</summary>
public static class BaseData
{
    private static readonly Dictionary<Type, IBaseData> Areas = [];
    private static readonly Lazy<Dictionary<string, Type>> Types = new(FindTypes);
    private static bool _isFlushDue;

    static BaseData() => Stage.Closed += Forget;

    /// <summary>While true, areas still store what changes but leave it to the one who set this to flush the preferences.</summary>
    public static bool PreventObscuredSave { get; set; }

    /// <summary>
    /// Marks changes that belong together. Whatever changes in one frame reaches the disk together or not at all, so a
    /// program that is killed between a price and its goods neither charges nor gives twice.
    /// </summary>
    public static void ChangeTogether(Action change) => change();

    /// <summary>Learns on another thread how the models are written and read, which takes longer than to load them.</summary>
    public static void Prepare() => Task.Run(() =>
    {
        foreach (var area in Types.Value.Values)
        {
            var model = area.BaseType!.GenericTypeArguments[0];
            JsonConvert.DeserializeObject(Json.Write(Activator.CreateInstance(model)), model, Json.Declared);
        }
    }).Forget(ErrorTags.Storage);

    /// <summary>Lets all instances go, so that a new start finds the areas as they are stored.</summary>
    public static void Forget()
    {
        Areas.Clear();
        PreventObscuredSave = false;
        _isFlushDue = false;
    }

    /// <summary>Has everything written at the end of the frame.</summary>
    internal static void Flush()
    {
        if (PreventObscuredSave || _isFlushDue)
            return;

        _isFlushDue = true;
        FlushWithFrame().Forget();
    }

    /// <summary>
    /// Reads a model or a configuration. Where the text says null, what the type begins with stays, so that no text can
    /// leave holes. Fails on a text that holds no such thing.
    /// </summary>
    internal static T Parse<T>(string json, JsonSerializerSettings? form = null) =>
        Json.Read<T>(json, new(form ?? Json.Declared) { NullValueHandling = NullValueHandling.Ignore })
        ?? throw new InvalidDataException($"There is no {typeof(T).Name} in the text");

    /// <summary>The one instance of an area.</summary>
    internal static IBaseData Get(Type area)
    {
        if (!Areas.TryGetValue(area, out var instance))
            Areas.Add(area, instance = (IBaseData)Activator.CreateInstance(area)!);
        return instance;
    }

    /// <summary>The area with this class name, if the game has one.</summary>
    internal static IBaseData? Find(string name) => Types.Value.TryGetValue(name, out var type) ? Get(type) : null;

    private static async Task FlushWithFrame()
    {
        await Wait.EndOfFrame();
        _isFlushDue = false;
        if (!PreventObscuredSave)
            Preferences.Current.Flush();
    }

    private static Dictionary<string, Type> FindTypes() => OwnAssemblies.All
        .SelectMany(assembly => assembly.GetTypes())
        .Where(type => type is { IsAbstract: false, IsGenericTypeDefinition: false } && type.IsAssignableTo(typeof(IBaseData)))
        .DistinctBy(type => type.Name)
        .ToDictionary(type => type.Name);
}
