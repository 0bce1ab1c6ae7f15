using Oravine.Engine.Native;
using Oravine.Tools.Gallery;

const string usage = """
    Draws a template or a scene into a picture.
      dotnet run --project tools/Gallery -- NAME out.png [SECONDS]   after that much game time (default 2)
      dotnet run --project tools/Gallery -- NAME@1600x900 out.png    in a window of another shape
      dotnet run --project tools/Gallery -- --list                   all names
    NAME may also be a board's document; a fourth argument then holds the taps, as the board tool prints them.
    """;
const double frame = 1.0 / 60;

TutorialScenes.Register();
if (args is ["--list"])
{
    foreach (var key in Templates.Keys.Concat(SceneList.Names))
        Console.WriteLine(key);
    return 0;
}

if (args.Length is < 2 or > 4 || !double.TryParse(args.ElementAtOrDefault(2) ?? "2", out var seconds))
{
    Console.Error.WriteLine(usage);
    return 1;
}

var (name, path) = (args[0], args[1]);
var (width, height) = (1125, 2436);
if (name.Split('@') is [var plainName, var size] && size.Split('x') is [var across, var up] && int.TryParse(across, out var w) && int.TryParse(up, out var h))
    (name, width, height) = (plainName, w, h);
var template = Templates.Keys.FirstOrDefault(key => key.Equals(name, StringComparison.OrdinalIgnoreCase));
var scene = SceneList.Names.FirstOrDefault(key => key.Equals(name, StringComparison.OrdinalIgnoreCase));
var isBoard = name.EndsWith(".json") && File.Exists(name);
if (template == null && scene == null && !isBoard)
{
    Console.Error.WriteLine($"There is no template or scene '{name}'. See --list.");
    return 1;
}

Log.Echo = true;
// What scenes change of the player's data must not reach the player.
Folders.Use(Directory.CreateTempSubdirectory("oravine-gallery-").FullName);
using var display = OperatingSystem.IsLinux() ? VirtualDisplay.Start() : null;
using var window = new Window("Gallery", 320, 640, isHidden: true);
Stage.Open(new Clock(followsMachine: false));
if (isBoard)
    Stage.Add(args is [_, _, _, var taps] ? PuzzleScenes.PlayFile(name, taps) : PuzzleScenes.PlayFile(name));
else if (template != null)
    Stage.Add(Templates.Create(template));
else
    _ = Stage.Scenes.Load(scene!);

// Nothing is shown before the last frame, so only that one is drawn.
var device = Drawing.Device;
Drawing.Device = null;
Display.Resize(width, height);
for (var passed = 0.0; passed < seconds; passed += frame)
    Stage.Step(frame);
Drawing.Device = device;
window.DrawPicture(path, width, height, () => Stage.Step(frame));
PlayedBoard.Running?.DeinitializeLevel();
Stage.Close();
Directory.Delete(Folders.Current.Root, recursive: true);
return 0;
