namespace Oravine.Engine.Tests.Interface;

public class MouseTests
{
    [Fact]
    public void The_pointer_is_a_hand_only_over_what_can_be_pressed_now()
    {
        using var host = new HeadlessHost();
        var button = new BigButton("Play");
        var screen = Stage.Add(new Slot { Inset = default, Content = [button] });
        host.PointAt("Play");
        Assert.True(Hover.ShowsHand);
        host.Run(0.2);
        Assert.True(button.Lift > 0);

        // The mouse rests from here on.
        button.Interactable = false;
        host.Run(0.2);
        Assert.Equal((false, 0), (Hover.ShowsHand, button.Lift));
        button.Interactable = true;
        screen.Add(new Dim());
        host.Step();
        Assert.Equal((false, null), (Hover.ShowsHand, Hover.OverWorld));
    }

    [Theory, InlineData("switched off"), InlineData("faded out"), InlineData("beside the display")]
    public void A_button_that_spends_is_deaf_each_time_it_comes_into_sight(string hidden)
    {
        using var host = new HeadlessHost();
        var bought = 0;
        var button = new BigButton("Buy", () => bought++) { Spends = true };
        Stage.Add(new Slot { Inset = default, Content = [button] });
        for (var round = 0; round < 2; round++)
        {
            host.Run(0.3);
            host.Press("Buy");
            Assert.Equal(round, bought);
            host.Run(0.1);
            host.Press("Buy");
            Assert.Equal(round + 1, bought);

            (button.Active, button.Alpha, button.Offset) = (hidden != "switched off", hidden == "faded out" ? 0 : 1, new(hidden == "beside the display" ? 9000 : 0, 0));
            host.Run(1);
            (button.Active, button.Alpha, button.Offset) = (true, 1, default);
        }
    }
}
