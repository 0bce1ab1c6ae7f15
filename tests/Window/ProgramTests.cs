using System.Diagnostics;

namespace Oravine.Window.Tests;

/// <summary>The real program, seen from outside.</summary>
public sealed class ProgramTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("oravine-home-").FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Fact]
    public void A_click_on_a_shooter_clears_blocks_and_closing_the_window_ends_the_program_in_order()
    {
        using var desktop = new Desktop();
        Desktop.AcceptTerms(_home);
        using var program = Desktop.StartGame(_home);

        var window = desktop.FindWindow("Oravine Vale");
        Assert.True(window.Height > window.Width * 1.5, $"{window.Width} x {window.Height}");
        // The shooters at the heads of the queues stand below the board, and the first lessons leave one of them bright.
        // When it has gone, the heart on yellow ground is seen in its own colours again.
        WaitUntil(() =>
        {
            if (desktop.Find(IsYellow, fromY: window.Y + window.Height * 66 / 100) is var (x, y))
                Desktop.Click(x, y + window.Height / 50).WaitForExit();
            var seen = desktop.Look();
            return seen.Count(IsRed) > 60 && seen.Count(IsYellow) < seen.Count(IsRed) * 0.8;
        });

        // The libraries that scripts need cost memory, and nothing here runs one.
        var loaded = File.ReadAllText($"/proc/{program.Id}/maps");
        Assert.Contains("Newtonsoft.Json.dll", loaded);
        Assert.DoesNotContain("Jint.dll", loaded);
        Assert.DoesNotContain("velm_minigame.dll", loaded);
        desktop.Close(window.Id);

        Assert.True(program.WaitForExit(TimeSpan.FromSeconds(10)));
        Assert.Equal(0, program.ExitCode);
    }

    [Fact]
    public void A_second_start_on_the_same_data_says_that_the_game_is_open_and_ends()
    {
        using var desktop = new Desktop();
        using var first = Desktop.StartGame(_home);
        var window = desktop.FindWindow("Oravine Vale");
        try
        {
            Assert.Contains("is open already", Refusal(Desktop.StartGame(_home)));
            Assert.False(first.HasExited);
        }
        finally
        {
            desktop.Close(window.Id);
            first.WaitForExit();
        }
    }

    [Fact]
    public void A_start_right_after_the_window_was_closed_opens_it_again()
    {
        using var desktop = new Desktop();
        using var first = Desktop.StartGame(_home);
        desktop.Close(desktop.FindWindow("Oravine Vale").Id);
        using var second = Desktop.StartGame(_home);
        first.WaitForExit();

        Assert.False(second.WaitForExit(TimeSpan.FromSeconds(3)), "It found the game still open");
        var window = desktop.FindWindow("Oravine Vale");
        desktop.Close(window.Id);
        second.WaitForExit();
        Assert.Equal((0, 0), (first.ExitCode, second.ExitCode));
    }

    [Fact]
    public void The_window_opens_as_it_was_closed_unless_no_screen_has_room_for_it()
    {
        using var desktop = new Desktop();
        Desktop.AcceptTerms(_home);
        File.WriteAllText(Path.Combine(_home, "OravineVale", "Data", "window.txt"), "2200 100 900 600 0");
        using var first = Desktop.StartGame(_home);
        var window = desktop.FindWindow("Oravine Vale");
        Assert.True(window.X >= 0 && window.X + window.Width <= 1000 && window.Height > window.Width, $"{window}");

        Process.Start("xdotool", ["windowmove", $"{window.Id}", "120", "80", "windowsize", $"{window.Id}", "800", "500"]).WaitForExit();
        desktop.Close(window.Id);
        first.WaitForExit();
        using var second = Desktop.StartGame(_home);
        window = desktop.FindWindow("Oravine Vale");
        desktop.Close(window.Id);
        second.WaitForExit();
        Assert.Equal((120, 80, 800, 500), (window.X, window.Y, window.Width, window.Height));
    }

    [Fact]
    public void Without_a_data_folder_it_says_so_in_one_line()
    {
        File.WriteAllText(Path.Combine(_home, "OravineVale"), "A file stands in the folder's place");
        Assert.Contains("data folder", Refusal(Desktop.StartGame(_home)));
    }

    [Fact]
    public void Without_a_display_it_says_so_in_one_line() => Assert.Contains("no display", Refusal(Desktop.StartGame(_home, display: "")));

    /// <summary>The one line with which the program has given up.</summary>
    private static string Refusal(Process program)
    {
        using (program)
        {
            if (!program.WaitForExit(TimeSpan.FromSeconds(60)))
                program.Kill();
            var said = program.StandardError.ReadToEnd() + program.StandardOutput.ReadToEnd();
            Assert.Equal(1, program.ExitCode);
            return Assert.Single(said.Trim().Split('\n'));
        }
    }

    private static bool IsRed(int color) => color >> 16 > 200 && (color >> 8 & 0xFF) < 100 && (color & 0xFF) < 120;

    private static bool IsYellow(int color) => color >> 16 > 220 && (color >> 8 & 0xFF) > 170 && (color & 0xFF) < 90;

    private static void WaitUntil(Func<bool> condition)
    {
        // A machine that draws without a graphics card, and has more to do, takes its time.
        for (var watch = Stopwatch.StartNew(); !condition(); Thread.Sleep(50))
            Assert.True(watch.Elapsed.TotalSeconds < 60, "Still not so after 60 s");
    }
}
