namespace Oravine.Harness;

/// <summary>The files of a folder as they were at one moment.</summary>
public sealed class FolderCopy(string folder, Dictionary<string, byte[]> files)
{
    public static FolderCopy Of(string folder) =>
        new(folder, Directory.GetFiles(folder, "*", SearchOption.AllDirectories).ToDictionary(file => file, File.ReadAllBytes));

    /// <summary>Takes back all that was written or deleted since.</summary>
    public void Restore()
    {
        foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
            File.Delete(file);
        foreach (var (file, content) in files)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, content);
        }
    }
}
