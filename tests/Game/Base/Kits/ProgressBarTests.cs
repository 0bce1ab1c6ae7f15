/*
 * Checks how progress bars move on the game clock, how they write their text, and how they behave
 * when destroyed or grouped. A test that shows a bar creates its host first, starts
 * ShowProgressAsync, runs the host for some seconds and then looks at the task and the displayed
 * value. The float bars write through an accessor into a field of the test class, so the fill can
 * be read without any view.
 */
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Tests.Base.Kits;

public class ProgressBarTests
{
    /// <summary>
    /// Bars made by Bar() write here. In the test with several bars they share it, so that test
    /// looks at the order of scenarios and not at the fill.
    /// </summary>
    private float _fill;

    private GenericFloatProgressBar Bar() =>
        Stage.Add(new SceneObject()).Put(new GenericFloatProgressBar { ProgressTweener = new() { Accessor = new GenericFloatAccessor(() => _fill, value => _fill = value) } });

    /// <summary>
    /// Fill is (value - start) / (target - start): 150 in 100 to 300 gives 0.25. The time fits one
    /// second per 100 units of change, whatever the range, capped by MaxDurationSeconds: 100 units
    /// take 1 s, 50 take 0.5 s, and 250 are cut to 1 s. The fill may pass 1, as 2.5 shows. An empty
    /// range gives 0 at once.
    /// </summary>
    [Theory]
    [InlineData(100, 300, 150, 250, 2, 0.25f, 0.75f, 1.0)]
    [InlineData(0, 100, 70, 20, 2, 0.7f, 0.2f, 0.5)]
    [InlineData(0, 100, 0, 250, 1, 0f, 2.5f, 1.0)]
    [InlineData(5, 5, 0, 9, 1, 0f, 0f, 0.0)]
    public void The_bar_takes_time_by_the_size_of_the_change(float start, float target, float from, float to, float up, float shown, float end, double seconds)
    {
        using var host = new HeadlessHost();
        var bar = Bar();
        bar.MaxDurationSeconds = up;
        var show = bar.ShowProgressAsync(from, to, start, target);
        // The starting value is written during the call itself, before any frame has run.
        Assert.Equal(shown, _fill, 4);
        if (seconds > 0)
        {
            // The end is pinned to a window of 0.05 s on either side of the expected time.
            host.Run(seconds - 0.05);
            Assert.False(show.IsCompleted);
        }

        host.Run(0.1);
        Assert.True(show.IsCompletedSuccessfully);
        Assert.Equal(end, _fill, 4);
    }

    /// <summary>
    /// For 150 in 100 to 300, Format counts from the start on both sides, 50/200, while Progress
    /// keeps the raw 150 and Value gives 50. Percentage is 50 of 200, and 0% for an empty range.
    /// Difference is what is missing to the target, never below 0 when 120 has passed 100.
    /// </summary>
    [Theory]
    [InlineData("Format", false, 150, 100, 300, "50/200")]
    [InlineData("Format", true, 1234567, 0, 2000000, "1,234,567/2,000,000")]
    [InlineData("Progress", false, 150, 100, 300, "150")]
    [InlineData("Value", false, 150, 100, 300, "50")]
    [InlineData("Percentage", true, 50, 0, 200, "25%")]
    [InlineData("Percentage", false, 5, 5, 5, "0%")]
    [InlineData("Difference", false, 30, 0, 100, "70")]
    [InlineData("Difference", false, 120, 0, 100, "0")]
    public void A_value_is_written_in_five_ways(string option, bool commas, float current, float start, float target, string text) =>
        Assert.Equal(text, new ProgressBarTextFormat { CustomizationOptionValue = option, UseCommas = commas }.ByCustomizationOptions(current, start, target));

    [Fact]
    public void The_text_counts_on_beyond_the_range()
    {
        using var host = new HeadlessHost();
        var label = new LocalizedText();
        var bar = Stage.Add(new SceneObject { label }).Put(new GenericTextProgressBar { ProgressTweener = new() { Text = label } });
        var show = bar.ShowProgressAsync(0, 250, 0, 100);
        Assert.Equal("0/100", label.Shown);
        // A change of 250 units takes 2.5 s, so the bar is still moving at 2.4 s and done by 2.6
        // s.
        host.Run(2.4);
        Assert.False(show.IsCompleted);
        host.Run(0.2);
        Assert.Equal("250/100", label.Shown);
    }

    [Fact]
    public void Who_waits_for_a_destroyed_bar_sees_a_cancellation()
    {
        using var host = new HeadlessHost();
        var bar = Bar();
        var show = bar.ShowProgressAsync(0, 100, 0, 100);
        host.Run(0.2);
        bar.Owner.Destroy();
        // One frame is run so that the destruction reaches the waiting task, which must end as
        // cancelled and not hang.
        host.Step();
        Assert.True(show.IsCanceled);
        Assert.Throws<OperationCanceledException>(() => bar.SetProgress(1, 0, 1));
    }

    [Fact]
    public void Several_bars_move_one_after_another_with_their_own_scenarios()
    {
        using var host = new HeadlessHost();
        var lines = new List<string>();
        var bars = new[] { "a", "b" }.Select(name =>
        {
            var bar = Bar();
            bar.PreProgressScenario = new Scenario { _ => lines.Add($"{name} before") };
            bar.PostProgressScenario = new Scenario { _ => lines.Add($"{name} after") };
            bar.Owner.Add(bar.PreProgressScenario);
            bar.Owner.Add(bar.PostProgressScenario);
            return bar;
        }).ToList();
        // The null entry has to be skipped. With RunParallel off, b's first scenario may start
        // only after a's last one, and both bars must finish within the 0.5 s run.
        var all = Stage.Add(new SceneObject()).Put(new ProgressBarComponents { BarComponents = [bars[0], null, bars[1]], RunParallel = false, OverrideChildTime = true, MaxDurationSeconds = 0.2f });
        var show = all.ShowProgressAsync(0, 1, 0, 1);
        host.Run(0.5);
        Assert.True(show.IsCompletedSuccessfully);
        Assert.Equal(["a before", "a after", "b before", "b after"], lines);
    }
}

internal static class Putting
{
    /// <summary>
    /// Returns the component instead of the owner, so that a bar can be created, placed on the
    /// stage and kept in one expression.
    /// </summary>
    public static T Put<T>(this SceneObject owner, T component) where T : Component
    {
        owner.Add(component);
        return component;
    }
}
