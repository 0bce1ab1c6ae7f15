using Oravine.Engine;
using Oravine.Engine.Scenes;
using Oravine.Engine.Storage;

namespace Oravine.Game.Base.PlayerData;

/// <summary>What all areas of the player's data share: their single instances, and when they reach the disk.</summary>
public static class BaseData
{
    private static readonly Dictionary<Type, IBaseData> Areas = [];
    private static readonly Lazy<Dictionary<string, Type>> Types = new(FindTypes);
    private static int _openChanges;

    static BaseData() => Stage.Closed += Forget;

    /// <summary>While true, areas still store what changes but leave it to the one who set this to flush the preferences.</summary>
    public static bool PreventObscuredSave { get; set; }

    /// <summary>
    /// Lets changes of several areas reach the disk together or not at all: a program that is killed between a price
    /// and its goods must neither charge nor give twice.
    /// </summary>
    public static void ChangeTogether(Action change)
    {
        _openChanges++;
        try
        {
            change();
        }
        finally
        {
            _openChanges--;
            Flush();
        }
    }

    /// <summary>Lets all instances go, so that a new start finds the areas as they are stored.</summary>
    public static void Forget()
    {
        Areas.Clear();
        PreventObscuredSave = false;
        _openChanges = 0;
    }

    internal static void Flush()
    {
        if (!PreventObscuredSave && _openChanges == 0)
            Preferences.Current.Flush();
    }

    /// <summary>The one instance of an area.</summary>
    internal static IBaseData Get(Type area)
    {
        if (!Areas.TryGetValue(area, out var instance))
            Areas.Add(area, instance = (IBaseData)Activator.CreateInstance(area)!);
        return instance;
    }

    /// <summary>The area with this class name, if the game has one.</summary>
    internal static IBaseData? Find(string name) => Types.Value.TryGetValue(name, out var type) ? Get(type) : null;

    private static Dictionary<string, Type> FindTypes() => OwnAssemblies.All
        .SelectMany(assembly => assembly.GetTypes())
        .Where(type => type is { IsAbstract: false, IsGenericTypeDefinition: false } && type.IsAssignableTo(typeof(IBaseData)))
        .DistinctBy(type => type.Name)
        .ToDictionary(type => type.Name);
}
