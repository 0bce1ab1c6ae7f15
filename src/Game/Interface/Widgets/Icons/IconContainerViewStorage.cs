using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;

namespace Oravine.Game.Interface.Widgets.Icons;

/// <summary>Remembers what persistent containers showed, until the game ends, so that a new screen shows it again.</summary>
public interface IIconContainerViewStorage
{
    void SaveIcon(IconContainerType containerType, IIconData iconData, IAsset asset);

    void RemoveIcon(IconContainerType containerType, string iconId);

    IReadOnlyCollection<(IIconData Data, IAsset Asset)> GetIcons(IconContainerType containerType);
}

public sealed class IconContainerViewStorage : IIconContainerViewStorage, IService
{
    private readonly Dictionary<IconContainerType, Dictionary<string, (IIconData, IAsset)>> _storage = [];

    public void SaveIcon(IconContainerType containerType, IIconData iconData, IAsset asset)
    {
        if (!_storage.TryGetValue(containerType, out var icons))
            _storage[containerType] = icons = [];
        icons[iconData.Id] = (iconData, asset);
    }

    public void RemoveIcon(IconContainerType containerType, string iconId) =>
        _storage.GetValueOrDefault(containerType)?.Remove(iconId);

    public IReadOnlyCollection<(IIconData Data, IAsset Asset)> GetIcons(IconContainerType containerType) =>
        _storage.TryGetValue(containerType, out var icons) ? [.. icons.Values] : [];

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DeinitializeAsync()
    {
        _storage.Clear();
        return Task.CompletedTask;
    }
}
