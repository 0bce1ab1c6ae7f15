using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Tests.Base.Foundation;

public sealed class DeepComparerTests
{
    public static TheoryData<object?, object?, bool> Pairs => new()
    {
        { null, null, true },
        { null, "", false },
        { 1, 1L, false },
        { new List<string> { "a", "b" }, new List<string> { "a", "b" }, true },
        { new List<string> { "a", "b" }, new List<string> { "b", "a" }, false },
        { new List<string> { "a" }, new List<string> { "a", "b" }, false },
        { new[] { new Secret(1), null }, new[] { new Secret(1), null }, true },
        { new[] { new Secret(1) }, new[] { new Secret(2) }, false },
        { DayOfWeek.Monday, DayOfWeek.Tuesday, false },
    };

    [Theory]
    [MemberData(nameof(Pairs))]
    public void Objects_are_equal_when_all_that_they_hold_is(object? first, object? second, bool areEqual) =>
        Assert.Equal(areEqual, DeepComparer.Compare(first, second));

    private sealed class Secret(int number)
    {
        private readonly int[] _numbers = [number];

        public int Count => _numbers.Length;
    }
}
