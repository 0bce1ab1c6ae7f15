namespace Oravine.Game.Interface.Screens;

/// <summary>Builds screens from the catalogue and keeps those that stand, by their ids.</summary>
public sealed class UILoader(UIData uiData, Container container)
{
    private readonly Dictionary<string, Screen> _loadedScreensById = [];

    public IReadOnlyDictionary<string, Screen> LoadedScreensById => _loadedScreensById;

    /// <summary>Builds what is to stand from the start. What an earlier interface left behind is forgotten.</summary>
    public void Load()
    {
        _loadedScreensById.Clear();
        foreach (var model in uiData.UiDataModels.Where(model => model.Options.Preload))
            LoadScreen(model.ScreenName);
    }

    public Screen LoadScreen(string screenName)
    {
        var model = uiData[screenName];
        var root = UIContainer.Instance ?? throw new InvalidOperationException($"'{screenName}' was opened before the interface stands");
        var template = container.Spawn(model.Template, model.Options.IsSystemPopup ? root.SystemParent : root.GeneralParent);
        var screen = template.Get<Screen>() ?? throw new InvalidOperationException($"The template of '{screenName}' has no screen on it");
        if (model.Options.Function is { } function)
            screen.ScreenFunction = (ScreenFunction?)Activator.CreateInstance(function);
        screen.OnLoad();
        Add(screen);
        return screen;
    }

    /// <summary>False when a screen of that name stands already.</summary>
    public bool Add(Screen screen) => _loadedScreensById.TryAdd(screen.GetName(), screen);

    public void Remove(string screenName) => _loadedScreensById.Remove(screenName);

    public Screen? Find(string screenName) =>
        _loadedScreensById.TryGetValue(screenName, out var screen) && screen.Exists() ? screen : null;

    /// <summary>Makes ready what the next side of the game needs and switches the rest off. Open screens stay.</summary>
    public void PostLoadUIStates(params ReadOnlySpan<UIState> uiStates)
    {
        var names = new HashSet<string>();
        foreach (var state in uiStates)
            names.UnionWith(uiData.UiDataModels.Where(model => model.Options.State == state).Select(model => model.ScreenName));

        foreach (var screen in _loadedScreensById.Values.Where(screen => screen.Exists() && !screen.IsShown && !names.Contains(screen.GetName())))
            screen.Owner.Active = false;
        foreach (var name in names.Where(name => Find(name) == null))
            LoadScreen(name);
    }
}
