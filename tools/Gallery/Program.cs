using System.ComponentModel;
using Oravine.Engine.Native;
using Oravine.Tools.Gallery;

const string usage = """
    Draws a template or a scene into a picture.
      dotnet run --project tools/Gallery -- NAME out.png [SECONDS]   after that much game time (default 2)
      dotnet run --project tools/Gallery -- NAME@1600x900 out.png    in a window of another shape
      dotnet run --project tools/Gallery -- --play NAME              opens a scene in a window, to be played
      dotnet run --project tools/Gallery -- --all FOLDER NAME...     draws many, each into a picture of its name
      dotnet run --project tools/Gallery -- --list                   all names
    NAME may also be a board's document; a fourth argument then holds the taps, as the board tool prints them.
    """;

if (args is ["--list"])
{
    foreach (var key in Exhibits.Names)
        Console.WriteLine(key);
    return 0;
}

if (args is ["--play", var played])
    return FindName(played) is { } scene ? PlayWindow.Open(scene) : Refuse(played);

var isSeries = args is ["--all", _, _, ..];
var seconds = 2.0;
if (!isSeries && (args.Length is < 2 or > 4 || !double.TryParse(args.ElementAtOrDefault(2) ?? "2", out seconds)))
{
    Console.Error.WriteLine(usage);
    return 1;
}

using var display = OperatingSystem.IsLinux() ? OpenDisplay() : null;
if (OperatingSystem.IsLinux() && display == null)
    return 1;

using var window = new Window("Gallery", 320, 640, isHidden: true);

// Nothing is shown before the last frame, so only that one is drawn.
var device = Drawing.Device;
Drawing.Device = null;
PictureSheet.PaintsUnseen = true;
if (!isSeries)
    return Draw(args[0], args[1], args.ElementAtOrDefault(3));

Directory.CreateDirectory(args[1]);
return args[2..].Max(scene => Draw(scene, Path.Combine(args[1], scene.Replace('/', '_') + ".png"), taps: null));

int Draw(string name, string path, string? taps)
{
    var (width, height) = (1125, 2436);
    if (name.Split('@') is [var plainName, var size] && size.Split('x') is [var across, var up] && int.TryParse(across, out var w) && int.TryParse(up, out var h))
        (name, width, height) = (plainName, w, h);
    var known = FindName(name);
    if (known == null && !(name.EndsWith(".json") && File.Exists(name)))
        return Refuse(name);

    Display.Resize(width, height);
    try
    {
        using var game = known != null
            ? Exhibits.Open(known)
            : Exhibits.Open(() => taps != null ? PuzzleScenes.PlayFile(name, taps) : PuzzleScenes.PlayFile(name));
        game.Run(seconds);
        Drawing.Device = device;
        window.DrawPicture(path, width, height, () => game.Step());
        Drawing.Device = null;
        foreach (var warning in game.Logged.Where(line => line.Level == LogLevel.Warning))
            Console.Error.WriteLine(warning.Text);
        return 0;
    }
    catch (LoggedErrorsException e)
    {
        Console.Error.WriteLine(e.Message);
        return 1;
    }
}

static VirtualDisplay? OpenDisplay()
{
    try
    {
        return VirtualDisplay.Start();
    }
    catch (Win32Exception)
    {
        Console.Error.WriteLine("Pictures are drawn on a virtual screen, and Xvfb, which makes it, is missing. Install it, or run ./test, which does.");
        return null;
    }
}

static int Refuse(string name)
{
    Console.Error.WriteLine($"There is no template or scene '{name}'. See --list.");
    return 1;
}

static string? FindName(string name) => Exhibits.Names.FirstOrDefault(key => key.Equals(name, StringComparison.OrdinalIgnoreCase));
