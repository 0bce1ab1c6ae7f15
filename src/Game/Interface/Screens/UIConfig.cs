namespace Oravine.Game.Interface.Screens;

/// <summary>The generations of the lobby.</summary>
public enum LobbyType
{
    Legacy = 0,
    New = 1,
    Map = 2,
    MapRevamp = 3,
}

/// <summary>Names the templates that screens take in each variant of the interface. A screen that no list names keeps its own.</summary>
public sealed record UIConfig
{
    /// <summary>The parts in which the lobbies differ.</summary>
    public enum NewLobbyComponents
    {
        CurrencyVisualizer = 0,
        LobbyScreenLifeSystem = 1,
    }

    /// <summary>For the regular interface of a level.</summary>
    public IReadOnlyList<UIDataModel> UIObjects { get; init; } = [];

    public IReadOnlyList<UIDataModel> UIObjectsRevamp { get; init; } = [];

    public IReadOnlyList<UIDataModel> UIOldDailyPuzzle { get; init; } = [];

    public IReadOnlyList<UIDataModel> UINewDailyPuzzle { get; init; } = [];

    public UIDataModel? UIPlayScreenGoal { get; init; }

    public UIDataModel? UISettingsInLevelGoal { get; init; }

    public UIDataModel? UIDailyQuestScreenGoal { get; init; }

    public UIDataModel? UIFindingQuilloScreenGoal { get; init; }

    public IReadOnlyList<NewLobbyAdaptationArguments> OldLobby { get; init; } = [];

    public IReadOnlyList<NewLobbyAdaptationArguments> NewLobbyAdaptation { get; init; } = [];

    public IReadOnlyList<NewLobbyAdaptationArguments> LobbyMap { get; init; } = [];

    public IReadOnlyList<NewLobbyAdaptationArguments> LobbyMapRevamp { get; init; } = [];

    public UIDataModel? UIMenuScreenRevamp { get; init; }

    /// <summary>For the tabs of the revamped lobby. All that sets one tab apart is its drawing, so these name drawings.</summary>
    public IReadOnlyList<UIDataModel> NavigationItemsRevamp { get; init; } = [];

    public static UIConfig Load() => SettingsFile.Load<UIConfig>("ui-config");

    /// <summary>The template of one part of a lobby; none where the lobby's list has no such part.</summary>
    public string? GetLobbyPrefabByType(NewLobbyComponents component, LobbyType lobbyType)
    {
        var components = lobbyType switch
        {
            LobbyType.Legacy => OldLobby,
            LobbyType.Map => LobbyMap,
            LobbyType.MapRevamp => LobbyMapRevamp,
            _ => NewLobbyAdaptation,
        };
        return components.FirstOrDefault(entry => entry.Component == component)?.Prefab;
    }

    /// <summary>A screen's id, and the template that it takes. An entry without a template changes nothing.</summary>
    public sealed record UIDataModel(string ScreenName, string? UiPrefab);

    public sealed record NewLobbyAdaptationArguments(NewLobbyComponents Component, string? Prefab);
}
