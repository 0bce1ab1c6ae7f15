using Oravine.App;
using Oravine.Engine.Native;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Environments;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels.Editor;
using Oravine.Game.Puzzle.Model.Configuration;

InvariantCulture.UseOnAllThreads();
if (args is ["--backend", .. var port])
    return BackendAlone.Run(port).Result;

Log.Echo = true;
// Boards are tried by a player of their own, so that nobody's progress is lost to it.
var triesBoards = args is ["--boards"];
using var folderLock = DataFolder.Open(triesBoards ? "Boards" : null);
if (folderLock == null)
    return 1;

NativeHeap.KeepSmall();
// The lobby waits longest for these two: that is worth a title that comes a tenth of a second later.
using var backend = new OwnBackend();
var assemblies = OwnAssemblies.Prepare();
// The title needs its letters. All else waits for the window: what works beside the graphics driver would make it open later.
Fonts.Prepare();
try
{
    using var window = new Window(GameConfiguration.ProductName, placeFile: Path.Combine(Folders.Current.Persistent, "window.txt"));
    var audio = Task.Run(RaylibAudio.Open);
    Stage.Open(new Clock(followsMachine: true));
    var title = StartUp.ShowTitle();
    while (!title.IsCompleted)
        window.ShowFrame(Stage.Step);
    title.Forget();
    Display.IsLoading = !triesBoards;

    BackendHost.Starting = backend.Announce();
    Secrets.Prepare();
    Localisation.Prepare();
    window.PrepareIcon();
    Pictures.Prepare();
    BaseData.Prepare();
    VedevIvuveConfiguration.Prepare();
    // An invitation is copied together with a sentence.
    if (!triesBoards)
        Platform.Link = string.Join(' ', args).Split().FirstOrDefault(static word => word.Contains("://")) ?? "";
    using var memoryWatch = new MemoryWatch();
    Begin(audio).Forget();

    while (!Platform.IsQuitting)
        window.ShowFrame(Stage.Step);

    Writes.Finish(() => window.ShowFrame(Stage.Step, keepsPicture: true), until: StartUp.EndApplication());
    Stage.Close();
    return 0;
}
catch (NoDisplayException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

async Task Begin(Task<RaylibAudio?> audio)
{
    var hearing = Hear(audio);
    hearing.Forget();
    // A sound system that hangs must not keep the player from the game.
    await Task.WhenAny(hearing, Task.Delay(TimeSpan.FromSeconds(2)));
    // Scenes are found by looking through the assemblies; the title stands meanwhile.
    await assemblies;
    await (triesBoards ? Stage.Scenes.Load(LevelEditorBootstrap.LevelEditorSceneName).Done : StartUp.StartApplication());
}

static async Task Hear(Task<RaylibAudio?> audio) => Audio.Device = await audio;
