using System.Reflection;
using Oravine.Engine;
using Oravine.Engine.Scenes;

namespace Oravine.Game.Interface.Screens;

/// <summary>The sides of the game between which the set of screens changes.</summary>
public enum UIState
{
    MENU = 0,
    SHAREDPLAY = 1,
    NORMALSEQUENCE = 2,
    DAILY = 3,
    ALL = 4,
    FINDINGQUILLO = 5,
    NONE = 6,
}

/// <summary>
/// What the catalogue says of a screen beside its template, <c>[Template("Screens/NAME")]</c>. Without it, the screen is
/// built when it is first opened, and kept.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIScreenAttribute : Attribute
{
    /// <summary>Built together with the interface.</summary>
    public bool Preload { get; init; }

    /// <summary>The side of the game for which it is made ready.</summary>
    public UIState State { get; init; } = UIState.NONE;

    /// <summary>Hangs above everything that the game may hide.</summary>
    public bool IsSystemPopup { get; init; }

    /// <summary>Built anew by each <see cref="ScreenManager.OpenScreenAsync"/>, and thrown away when it closes.</summary>
    public bool IsAddressable { get; init; }
}

public sealed record UIDataModel(string ScreenName, UIScreenAttribute Options)
{
    public string Template => UIData.TemplateFolder + ScreenName;
}

/// <summary>The catalogue of all screens, by their ids.</summary>
public sealed class UIData
{
    public const string TemplateFolder = "Screens/";

    private readonly Dictionary<string, UIDataModel> _models;

    public UIData()
    {
        var options = OwnAssemblies.MethodsWith<UIScreenAttribute>()
            .ToDictionary(found => found.Method.GetCustomAttribute<TemplateAttribute>()!.Key, found => found.Attribute);
        _models = Templates.Keys
            .Where(key => key.StartsWith(TemplateFolder, StringComparison.Ordinal))
            .Select(key => new UIDataModel(key[TemplateFolder.Length..], options.GetValueOrDefault(key) ?? new()))
            .ToDictionary(model => model.ScreenName);
    }

    public IReadOnlyCollection<UIDataModel> UiDataModels => _models.Values;

    public bool Has(string screenName) => _models.ContainsKey(screenName);

    public bool IsAddressable(string screenName) => _models.TryGetValue(screenName, out var model) && model.Options.IsAddressable;

    public UIDataModel this[string screenName] =>
        _models.GetValueOrDefault(screenName) ?? throw new KeyNotFoundException($"There is no screen '{screenName}'");
}
