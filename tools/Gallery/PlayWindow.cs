using Oravine.Engine.Native;

namespace Oravine.Tools.Gallery;

/// <summary>Opens a scene in a window, with sound, to be played with the mouse.</summary>
internal static class PlayWindow
{
    /// <summary>Where played scenes keep what should be there the next time; none for those that are only drawn.</summary>
    public static string? SavesIn { get; private set; }

    public static int Open(string name)
    {
        SavesIn = Path.Combine(Folders.Current.Root, "Gallery");
        try
        {
            using var window = new Window(name);
            var audio = RaylibAudio.Open();
            using var game = Exhibits.Open(name);
            (Audio.Device, game.Window) = (audio, window);
            while (!Platform.IsQuitting)
                game.Step();
            return 0;
        }
        catch (Exception e) when (e is NoDisplayException or LoggedErrorsException)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }
}
