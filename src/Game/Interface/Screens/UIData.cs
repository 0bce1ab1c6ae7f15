using System.Reflection;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Lobby.Menu;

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
public sealed class UIScreenAttribute : MarkAttribute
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

/// <summary>Lets a template take the place of another one while a feature is switched on: "new_board_ui" and the like.</summary>
/// <param name="replaced">The key of the template that is seen without the feature.</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIVariantAttribute(string replaced, string toggle) : MarkAttribute
{
    public string Replaced => replaced;

    public string Toggle => toggle;
}

public sealed record UIDataModel(string ScreenName, UIScreenAttribute Options)
{
    public string Template { get; init; } = UIData.TemplateFolder + ScreenName;
}

/// <summary>The catalogue of all screens, by their ids.</summary>
public sealed class UIData
{
    public const string TemplateFolder = "Screens/";

    private const string TeamsScreen = "TeamsScreen";

    // Where several features replace the same template, the last one that is on wins.
    private static readonly string[] VariantToggles =
        ["new_board_ui", "new_daily_puzzle", "new_lobby", "vi_levels_map_lobby", "vi_ui_revamp_lobby"];

    private static readonly Lazy<ILookup<string, (string Replaced, string Template)>> Variants = new(() =>
        OwnAssemblies.MethodsWith<UIVariantAttribute>().ToLookup(
            found => found.Attribute.Toggle, found => (found.Attribute.Replaced, found.Method.GetCustomAttribute<TemplateAttribute>()!.Key)));

    private readonly Dictionary<string, UIDataModel> _models;
    private readonly Dictionary<string, string> _variants = [];

    public UIData()
    {
        var options = OwnAssemblies.MethodsWith<UIScreenAttribute>()
            .ToDictionary(found => found.Method.GetCustomAttribute<TemplateAttribute>()!.Key, found => found.Attribute);
        _models = Templates.Keys
            .Where(key => key.StartsWith(TemplateFolder, StringComparison.Ordinal))
            .Select(key => new UIDataModel(key[TemplateFolder.Length..], options.GetValueOrDefault(key) ?? new()))
            .ToDictionary(model => model.ScreenName);
    }

    /// <summary>The tabs of the lobby's bar.</summary>
    public IReadOnlyList<NavigationMenuItemModel> NavigationMenuItemModels { get; private set; } = LobbyTabs.All;

    public IReadOnlyCollection<UIDataModel> UiDataModels => _models.Values;

    /// <summary>Chooses the variants by the features that are on now. Those that are switched later wait for the next start of the interface.</summary>
    public void CreateDictionary(IConfigDefaultsService toggles)
    {
        _variants.Clear();
        foreach (var (replaced, template) in VariantToggles.Where(toggle => toggles.GetToggle(toggle, false)).SelectMany(toggle => Variants.Value[toggle]))
            _variants[replaced] = template;

        foreach (var name in _models.Keys.ToList())
            _models[name] = _models[name] with { Template = TemplateOf(TemplateFolder + name) };
        var hasTeams = toggles.GetToggle("teams_feature_enable", false);
        NavigationMenuItemModels = [.. LobbyTabs.All.Select(tab => tab.ScreenName == TeamsScreen ? tab with { IsActive = hasTeams } : tab)];
    }

    /// <summary>The template to build where another one is asked for: that one, or its variant.</summary>
    public string TemplateOf(string template) => _variants.GetValueOrDefault(template, template);

    public bool Has(string screenName) => _models.ContainsKey(screenName);

    public bool IsAddressable(string screenName) => _models.TryGetValue(screenName, out var model) && model.Options.IsAddressable;

    public UIDataModel this[string screenName] =>
        _models.GetValueOrDefault(screenName) ?? throw new KeyNotFoundException($"There is no screen '{screenName}'");
}
