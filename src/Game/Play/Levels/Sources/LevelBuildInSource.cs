namespace Oravine.Game.Play.Levels.Sources;

/// <summary>The boards that ship with the game. The name of each file begins with the board's id.</summary>
public sealed class LevelBuildInSource : ILevelFileSource
{
    public const string DailyFolder = "daily-boards";

    private static readonly string[] Folders = ["boards", DailyFolder];

    /// <summary>The boards of a content folder, by rising id.</summary>
    public static List<(int Id, string File)> List(string folder) =>
    [
        .. from file in Directory.GetFiles(ContentFolder.File(folder), "*.json")
           let id = int.TryParse(Path.GetFileName(file).Split('-', '.')[0], out var number) ? number : -1
           where id >= 0
           orderby id
           select (id, file),
    ];

    /// <exception cref="IOException">There is no such board, or it can't be read.</exception>
    public static string Read(int index) => File.ReadAllText(
        Folders.SelectMany(List).FirstOrDefault(board => board.Id == index).File
        ?? throw new FileNotFoundException($"There is no board with the number {index}"));

    public async Task<string?> GetLevel(int index) => await Wait.OnWorker(() => Read(index));

    public string GetLevelAssetPath(int index) => $"LevelData/Level_{index}";
}
