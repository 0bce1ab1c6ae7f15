using Oravine.Engine.Storage;

namespace Oravine.Engine.Hosting;

public sealed partial class HeadlessHost
{
    private readonly List<Uri> _openedLinks = [];
    private string? _ownFolder;

    /// <summary>The addresses that the game asked to open in a browser.</summary>
    public IReadOnlyList<Uri> OpenedLinks => _openedLinks;

    // A folder that the test names outlives the host, so that a second one can start on the same data.
    private void OpenStorage(string? dataFolder)
    {
        _ownFolder = dataFolder == null ? Path.Combine(Path.GetTempPath(), $"oravine-{Guid.NewGuid():N}") : null;
        Folders.Use(dataFolder ?? _ownFolder!);
        Links.Opener = _openedLinks.Add;
    }

    private void CloseStorage()
    {
        Preferences.SaveBeforeEnd();
        if (_ownFolder != null && Directory.Exists(_ownFolder))
            Directory.Delete(_ownFolder, recursive: true);
    }
}
