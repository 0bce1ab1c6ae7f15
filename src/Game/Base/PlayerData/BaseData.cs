using Newtonsoft.Json;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.PlayerData;

/// <summary>What all areas of the player's data share: their single instances, and when they reach the disk.</summary>
public static class BaseData
{
    private static readonly Dictionary<Type, IBaseData> Areas = [];
    private static readonly Lazy<Dictionary<string, Type>> Types = new(FindTypes);
    private static readonly Lazy<Dictionary<Type, Type>> AreasByModel = new(() => Types.Value.Values.ToDictionary(ModelOf));

    static BaseData() => Stage.Closed += Forget;

    /// <summary>While true, areas still store what changes but leave it to the one who set this to flush the preferences.</summary>
    public static bool PreventObscuredSave { get; set; }

    /// <summary>Learns on another thread how the models are written and read, which takes longer than to load them.</summary>
    public static void Prepare() => Task.Run(() =>
    {
        foreach (var area in Types.Value.Values)
        {
            var model = ModelOf(area);
            JsonConvert.DeserializeObject(Json.Write(Activator.CreateInstance(model)), model, Json.Declared);
        }
    }).Forget(ErrorTags.Storage);

    /// <summary>Lets all instances go, so that a new start finds the areas as they are stored.</summary>
    public static void Forget()
    {
        Areas.Clear();
        PreventObscuredSave = false;
    }

    internal static void Flush()
    {
        if (!PreventObscuredSave)
            Preferences.Current.Flush();
    }

    /// <summary>
    /// Reads a model or a configuration. Where the text says null, what the type begins with stays, so that no text can
    /// leave holes. Fails on a text that holds no such thing, or a null inside a list or map.
    /// </summary>
    internal static T Parse<T>(string json, JsonSerializerSettings? form = null) =>
        NullEntries.Refuse(Json.Read<T>(json, new(form ?? Json.Declared) { NullValueHandling = NullValueHandling.Ignore }))
        ?? throw new InvalidDataException($"There is no {typeof(T).Name} in the text");

    /// <summary>The one instance of an area.</summary>
    internal static IBaseData Get(Type area)
    {
        if (!Areas.TryGetValue(area, out var instance))
            Areas.Add(area, instance = (IBaseData)Activator.CreateInstance(area)!);
        return instance;
    }

    /// <summary>The area with this class name.</summary>
    internal static IBaseData Find(string name) => Get(Types.Value[name]);

    /// <summary>The area that keeps this type of model.</summary>
    internal static IBaseData OfModel(Type model) =>
        Get(AreasByModel.Value.GetValueOrDefault(model) ?? throw new InvalidOperationException($"Couldn't find data type for {model.FullName}"));

    /// <summary>The type of every area's <see cref="ISaveLoadData{T}"/>.</summary>
    internal static IEnumerable<Type> SaveLoadTypes() => AreasByModel.Value.Select(area => typeof(AreaSaveLoad<,>).MakeGenericType(area.Key, area.Value));

    private static Type ModelOf(Type area) => area.BaseType!.GenericTypeArguments[0];

    private static Dictionary<string, Type> FindTypes() => OwnAssemblies.TypesBelow(typeof(IBaseData))
        .Where(type => type is { IsAbstract: false, IsGenericTypeDefinition: false })
        .DistinctBy(type => type.Name)
        .ToDictionary(type => type.Name);
}
