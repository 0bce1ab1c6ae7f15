using Newtonsoft.Json;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Utilities;

namespace Oravine.Game.Tests.Interface;

public sealed class WidgetUtilityTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(0, "00:00", "00:00", "0 s", "")]
    [InlineData(61, "01:01", "01:01", "1 m", "1 m 1 s")]
    [InlineData(3600, "60:00", "1h 0m", "1 h", "1 h")]
    [InlineData(7505, "125:05", "2h 5m", "2 h", "2 h 5 m 5 s")]
    [InlineData(90061, "1501:01", "1d 1h", "1 d", "1 d 1 h 1 m 1 s")]
    public void Durations_are_written_in_four_ways(int seconds, string duration, string watch, string oneLetter, string letters) => Assert.Equal(
        [duration, watch, oneLetter, letters],
        [
            DurationNamingConvention.SecondToDuration(seconds), DurationNamingConvention.SecondsToWatchFormat(seconds),
            DurationNamingConvention.SecondsToOneLetterFormat(seconds), DurationNamingConvention.SecondsToLetterFormat(seconds),
        ]);

    [Theory]
    [InlineData(25, 30, "1 h 30 m")]
    [InlineData(2, 0, "2 h")]
    [InlineData(0, 0, "0 m")]
    public void Hours_of_a_day_leave_whole_days_out(int hours, int minutes, string text) =>
        Assert.Equal(text, DurationNamingConvention.TimespanToLocalizedHourString(new(hours, minutes, 0)));

    [Fact]
    public void States_are_compared_without_regard_to_empty_lists()
    {
        var settings = new JsonSerializerSettings { Converters = { new EmptyListConverter<int>(), new DateTimeTicksConverter() } };
        string Write(List<int>? list, DateTime date) => JsonConvert.SerializeObject(new { list, date }, settings);
        Assert.Equal("""{"list":null,"date":0}""", Write([], default));
        Assert.Equal(Write(null, default), Write([], default));
        Assert.Equal("""{"list":[2,1],"date":10}""", Write([2, 1], new(10)));
    }

    [Fact]
    public void A_counter_forgets_what_is_too_old()
    {
        var counter = new ItemCounterTimeBased(4);
        foreach (var time in new[] { 1f, 2, 3 })
            counter.Register(time);
        counter.CleanupFinished(3, 2);
        counter.CleanupFinished(3.05f, 0);
        Assert.Equal((2, 3f), (counter.Count, counter.LastItem));
    }

    [Theory]
    [InlineData(3072, "NVIDIA", true)]
    [InlineData(4096, "Adreno (TM) 640", false)]
    [InlineData(6144, "Adreno (TM) 618", true)]
    [InlineData(8192, "Mali-G72 MP3", true)]
    public void Little_memory_or_a_slow_chip_make_a_weak_device(int memory, string gpu, bool isWeak)
    {
        (Platform.MemoryInMB, Platform.GpuName) = (memory, gpu);
        Assert.Equal(isWeak, SystemInfoUtilities.IsWeakDevice());
        Platform.MemoryInMB = isWeak ? 8192 : 1;
        Assert.Equal(isWeak, SystemInfoUtilities.IsWeakDevice());
    }

    [Fact]
    public void Steps_of_a_flow_follow_each_other()
    {
        var done = new List<string>();
        FlowElement Step(string name, float seconds) => new(then => Tween.Call(seconds, () => done.Add(name)).OnComplete(() => then?.Invoke()));

        var flow = new FlowManager();
        flow.Append(Step("A", 1));
        flow.Append(FlowManager.GetDelay(0.1f, () => done.Add("early")));
        flow.Append(Step("B", 0.5f));
        var copy = new FlowManager(flow);
        flow.Start(() => done.Add("end"));
        _host.Run(1.2);
        Assert.Equal(["early", "A"], done);
        _host.Run(0.4);
        Assert.Equal(["early", "A", "B", "end"], done);

        done.Clear();
        copy.Start(() => done.Add("killed"));
        copy.Kill();
        _host.Run(2);
        Assert.Equal(["A", "killed"], done);
    }

    [Fact]
    public void Angles_and_multiples_are_rounded_as_they_should()
    {
        Assert.Equal([50, -10, 900], new[] { (57, 10), (-5, 10), (999, 100) }.Select(pair => MathUtility.BaseNumber(pair.Item1, pair.Item2)));
        Assert.Equal((330, 0), (MathUtility.NormalizeAngle(-30), MathUtility.NormalizeAngle(720)));
        Assert.Equal(
            [true, false, true],
            new[] { (45, 90, 0), (45, 0, 90), (350, 45, 315) }.Select(angles => MathUtility.IsAngleBetween(angles.Item1, angles.Item2, angles.Item3)));
        Assert.True(MathUtility.IsItemInCorner(Vector3.Zero, Vector3.UnitX, [45, 315]));
        Assert.False(MathUtility.IsItemInCorner(Vector3.Zero, Vector3.UnitX, [180]));
        Assert.Equal(new(0, 1, 0), new Vector3(0.25f, 0.75f, -0.25f).Snap(0.5f));
    }

    [Fact]
    public void Brightness_goes_from_black_to_white()
    {
        var color = new Color(0.2f, 0.4f, 0.6f, 0.5f);
        Assert.Equal([Color.Black, color with { A = 1 }, Color.White], new[] { -1f, 0, 1 }.Select(factor => Utility.ChangeColorBrightness(color, factor)));
    }

    [Fact]
    public void Values_can_be_taken_from_anywhere_in_a_list()
    {
        var list = new FastRemovalNativeList<int>(4);
        foreach (var value in new[] { 1, 2, 3 })
            list.Add(value);
        list.Remove(1);
        Assert.Equal([3, 2], list.AsNativeList());
        list.Remove(3);
        list.Remove(3);
        Assert.Equal((true, false, 1), (list.Contains(2), list.Contains(3), list.Length));
        int[] first = [1, 2, 3, 4], second = [1, 2, 3, 4];
        first.ShuffleWithSeed(new Random(5));
        second.ShuffleWithSeed(new Random(5));
        Assert.Equal(first, second);
        Assert.Equal([1, 2, 3, 4], first.Order());
    }
}
