/*
 * Sends clicks from the desktop's mouse to a window with buttons and checks which were pressed, or
 * how often. Each test opens the stage on the machine's clock, shows a first frame, asks the
 * desktop where the window lies and starts the clicks in another process. Meanwhile it has to go
 * on showing frames itself. The stage is closed before the assertion, so a failed one doesn't
 * leave it open.
 */
using System.Diagnostics;

namespace Oravine.Window.Tests;

/// <summary>The way from a real mouse to a button.</summary>
public sealed class ClickTests
{
    [Fact]
    public void A_real_click_presses_the_button_under_the_mouse()
    {
        using var desktop = new Desktop();
        using var window = new Engine.Native.Window("Buttons");
        Stage.Open(new Clock(followsMachine: true));
        var pressed = new List<string>();
        Stage.Add(new Element("Screen")
        {
            new Button("Above", () => pressed.Add("Above")) { Offset = new Vector2(0, 500), Size = new Vector2(600, 300) },
            new Button("Below", () => pressed.Add("Below")) { Offset = new Vector2(0, -500), Size = new Vector2(600, 300) },
        });
        window.ShowFrame(Stage.Step);

        var place = desktop.FindWindow("Buttons");
        // The mouse counts downwards and the stage upwards, so adding to the middle leads to the
        // button at -500. The offset is scaled to the window: at a height of 1218 pixels, 500
        // becomes 250.
        using var click = Desktop.Click(place.X + place.Width / 2, place.Y + place.Height / 2 + 500 * place.Height / 2436);
        for (var watch = Stopwatch.StartNew(); pressed.Count == 0 && watch.Elapsed.TotalSeconds < 10;)
            window.ShowFrame(Stage.Step);
        Stage.Close();

        Assert.Equal(["Below"], pressed);
    }

    [Fact]
    public void Quick_clicks_count_also_when_the_machine_draws_slowly()
    {
        using var desktop = new Desktop();
        using var window = new Engine.Native.Window("Slow");
        Stage.Open(new Clock(followsMachine: true));
        var presses = 0;
        Stage.Add(new Element("Screen") { new Button("All", () => presses++) { Size = new(3000) } });
        window.ShowFrame(Stage.Step);

        var place = desktop.FindWindow("Slow");
        using var clicks = Process.Start("xdotool", ["mousemove", $"{place.X + 50}", $"{place.Y + 50}", "sleep", "0.3", "click", "--repeat", "6", "--delay", "70", "1"]);
        // Six clicks 70 ms apart take less than half a second, while a frame lasts at least 100
        // ms, so some share a frame. The loop runs its full time, so that a press too many would
        // show as well.
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < 2.5;)
        {
            window.ShowFrame(Stage.Step);
            Thread.Sleep(100);
        }

        Stage.Close();
        Assert.Equal(6, presses);
    }

    [Fact]
    public void A_quick_click_counts_where_it_was_though_the_mouse_has_gone_on()
    {
        using var desktop = new Desktop();
        using var window = new Engine.Native.Window("Quick");
        Stage.Open(new Clock(followsMachine: true));
        var pressed = new List<string>();
        Stage.Add(new Element("Screen")
        {
            new Button("Above", () => pressed.Add("Above")) { Offset = new Vector2(0, 500), Size = new Vector2(600, 300) },
            new Button("Below", () => pressed.Add("Below")) { Offset = new Vector2(0, -500), Size = new Vector2(600, 300) },
        });
        window.ShowFrame(Stage.Step);

        var place = desktop.FindWindow("Quick");
        var (x, y, step) = (place.X + place.Width / 2, place.Y + place.Height / 2, 500 * place.Height / 2436);
        // About 0.2 seconds after the first click the mouse is back in the middle, where no button
        // lies, while a frame takes at least 0.4. So it may have left both buttons before their
        // clicks are handled.
        using var clicks = Process.Start("xdotool",
            $"mousemove {x} {y} sleep 0.5 mousemove {x} {y - step} click 1 sleep 0.1 mousemove {x} {y + step} click 1 sleep 0.1 mousemove {x} {y}".Split(' '));
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < 2.5;)
        {
            window.ShowFrame(Stage.Step);
            Thread.Sleep(400);
        }

        Stage.Close();
        Assert.Equal(["Above", "Below"], pressed);
    }
}
