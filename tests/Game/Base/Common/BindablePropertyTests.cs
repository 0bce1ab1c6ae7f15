using Oravine.Game.Base.Common;

namespace Oravine.Game.Tests.Base.Common;

public sealed class BindablePropertyTests
{
    [Fact]
    public void Every_assignment_is_told_and_changes_once_more()
    {
        var heard = new List<string>();
        var property = new BindableProperty<float>();
        property.ValueChanged += value => heard.Add($"set {value} {property.Value}");
        property.OnValueChanged += value => heard.Add($"changed {value}");

        property.Value = 2;
        property.Value = 2;
        property.Value = float.NaN;
        property.Value = float.NaN;

        Assert.Equal(["set 2 2", "changed 2", "set 2 2", "set NaN NaN", "changed NaN", "set NaN NaN"], heard);
    }
}
