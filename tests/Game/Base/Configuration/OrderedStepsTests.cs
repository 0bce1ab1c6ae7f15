using Oravine.Game.Base.Configuration.Steps;

namespace Oravine.Game.Tests.Base.Configuration;

public sealed class OrderedStepsTests
{
    [Fact]
    public void Two_steps_with_one_number_are_both_named()
    {
        var steps = new KeySteps();
        steps.Flag(4, "first_feature", _ => { });

        var fault = Assert.Throws<ArgumentException>(() => steps.Number(4, "second_feature", _ => { })).Message;

        Assert.Contains("\"first_feature\" and \"second_feature\" both have the number 4", fault);
    }
}
