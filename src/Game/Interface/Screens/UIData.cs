using System.Reflection;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Currency;
using Oravine.Game.Home.Lobby.Map;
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

    /// <summary>The <see cref="ScreenFunction"/> that the screen gets as its companion.</summary>
    public Type? Function { get; init; }
}

public sealed record UIDataModel(string ScreenName, UIScreenAttribute Options)
{
    public string Template { get; init; } = UIData.TemplateFolder + ScreenName;
}

/// <summary>The catalogue of all screens, by their ids.</summary>
public sealed class UIData
{
    public const string TemplateFolder = "Screens/";
    public const string NewLobbyToggle = "new_lobby";

    private const string TeamsScreen = "TeamsScreen";

    private readonly UIConfig _uiConfig;
    private readonly Dictionary<string, UIDataModel> _models;

    public UIData(UIConfig uiConfig)
    {
        _uiConfig = uiConfig;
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

    /// <summary>The template of the panel at the top, which goes with the kind of lobby.</summary>
    public string CurrencyVisualizerContainer { get; private set; } = CurrencyPanel.Template;

    public static LobbyType GetLobbyType(IConfigDefaultsService toggles)
    {
        if (UiRevampConst.IsLobbyRevampEnabled(toggles))
            return LobbyType.MapRevamp;
        if (toggles.GetToggle(LobbyMapConst.Toggle, false))
            return LobbyType.Map;
        return toggles.GetToggle(NewLobbyToggle, false) ? LobbyType.New : LobbyType.Legacy;
    }

    /// <summary>The templates of a level's interface, regular or revamped.</summary>
    public IReadOnlyList<UIConfig.UIDataModel> GetUIObjects(IConfigDefaultsService toggles) =>
        toggles.GetToggle("new_board_ui", false) ? _uiConfig.UIObjectsRevamp : _uiConfig.UIObjects;

    /// <summary>Chooses the variants by the features that are on now. Those that are switched later wait for the next start of the interface.</summary>
    public void CreateDictionary(IConfigDefaultsService toggles)
    {
        foreach (var name in _models.Keys.ToList())
            SetTemplate(name, TemplateFolder + name);

        var lobbyType = GetLobbyType(toggles);
        CurrencyVisualizerContainer = _uiConfig.GetLobbyPrefabByType(UIConfig.NewLobbyComponents.CurrencyVisualizer, lobbyType) ?? CurrencyPanel.Template;
        SetTemplate(MenuManager.LobbyScreen, _uiConfig.GetLobbyPrefabByType(UIConfig.NewLobbyComponents.LobbyScreenLifeSystem, lobbyType));

        UIConfig.UIDataModel?[] replacements =
        [
            .. FirstOfEach(GetUIObjects(toggles)),
            .. FirstOfEach(toggles.GetToggle("new_daily_puzzle", false) ? _uiConfig.UINewDailyPuzzle : _uiConfig.UIOldDailyPuzzle),
            _uiConfig.UIPlayScreenGoal, _uiConfig.UISettingsInLevelGoal, _uiConfig.UIDailyQuestScreenGoal, _uiConfig.UIFindingQuilloScreenGoal,
        ];
        foreach (var entry in replacements.OfType<UIConfig.UIDataModel>())
            SetTemplate(entry.ScreenName, entry.UiPrefab);

        var hasTeams = toggles.GetToggle("teams_feature_enable", false);
        NavigationMenuItemModels = [.. LobbyTabs.All.Select(tab => tab.ScreenName == TeamsScreen ? tab with { IsActive = hasTeams } : tab)];
        if (lobbyType == LobbyType.MapRevamp)
            ApplyLobbyRevampOverrides();
    }

    public bool Has(string screenName) => _models.ContainsKey(screenName);

    public bool IsAddressable(string screenName) => _models.TryGetValue(screenName, out var model) && model.Options.IsAddressable;

    public UIDataModel this[string screenName] =>
        _models.GetValueOrDefault(screenName) ?? throw new KeyNotFoundException($"There is no screen '{screenName}'");

    private static IEnumerable<UIConfig.UIDataModel> FirstOfEach(IEnumerable<UIConfig.UIDataModel> entries) =>
        entries.Where(entry => !string.IsNullOrEmpty(entry.UiPrefab)).DistinctBy(entry => entry.ScreenName);

    private void ApplyLobbyRevampOverrides()
    {
        if (_uiConfig.UIMenuScreenRevamp is { } menu)
            SetTemplate(menu.ScreenName, menu.UiPrefab);
        NavigationMenuItemModels = [.. NavigationMenuItemModels.Select(tab => tab with { Icon = RevampedIconOf(tab) ?? tab.Icon })];
    }

    private string? RevampedIconOf(NavigationMenuItemModel tab) =>
        _uiConfig.NavigationItemsRevamp.FirstOrDefault(entry => entry.ScreenName == tab.ScreenName && !string.IsNullOrEmpty(entry.UiPrefab))?.UiPrefab;

    private void SetTemplate(string screenName, string? template)
    {
        if (!string.IsNullOrEmpty(template) && _models.TryGetValue(screenName, out var model))
            _models[screenName] = model with { Template = template };
    }
}
