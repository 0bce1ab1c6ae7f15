using Oravine.Engine.Storage;

namespace Oravine.Engine.Hosting;

public partial class HeadlessHost
{
    private readonly List<Uri> _openedLinks = [];
    private string? _ownFolder;

    /// <summary>The addresses that the game asked to open in a browser.</summary>
    public IReadOnlyList<Uri> OpenedLinks => _openedLinks;

    /// <summary>What answers the game's requests.</summary>
    public FakeInternet Internet { get; } = new();

    // A folder that the test names outlives the host, so that a second one can start on the same data.
    private void OpenSurroundings(string? dataFolder)
    {
        _ownFolder = dataFolder == null ? Path.Combine(Path.GetTempPath(), $"oravine-{Guid.NewGuid():N}") : null;
        Folders.Use(dataFolder ?? _ownFolder!);
        Links.Opener = _openedLinks.Add;
        Web.Internet.Current = Internet;
    }

    private void CloseSurroundings()
    {
        Preferences.SaveBeforeEnd();
        if (_ownFolder != null && Directory.Exists(_ownFolder))
            Delete(_ownFolder);
    }

    // Another thread may still be writing there.
    private static void Delete(string folder)
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                Directory.Delete(folder, recursive: true);
                return;
            }
            catch (IOException) when (attempt < 100)
            {
                Thread.Sleep(10);
            }
        }
    }
}
