/*
 * Checks which look a curtain plays and that it can be reopened at any moment. CurtainConfigData
 * is shared state that a curtain relies on, so each test fills it from JSON before it creates one.
 */
using Oravine.Game.Interface.Screens.Curtains;

namespace Oravine.Game.Tests.Interface.Screens;

public sealed class CurtainTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly List<string> _played = [];

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// A type outside of the three looks, above or below, falls back to the last of them. The
    /// league look is handed over separately and must not play here.
    /// </summary>
    [Theory, InlineData(0, "0"), InlineData(5, "2"), InlineData(-1, "2")]
    public void The_configured_look_plays(int type, string expected)
    {
        CurtainConfigData.InitializeConfig($$"""{"curtainType":{{type}}}""");
        var looks = new[] { "0", "1", "2", "league" }.Select(name => new Look(name, _played)).ToList();
        var blocker = new Slot();
        var curtain = new Curtain(blocker, looks[..3], looks[3]);
        Stage.Add(new Slot { Content = [blocker, curtain] });
        curtain.CloseCurtain();
        Assert.Equal([expected], _played);
    }

    [Theory, InlineData(0), InlineData(1), InlineData(2), InlineData(3)]
    public void Whoever_changes_his_mind_ends_with_an_open_curtain(int type)
    {
        CurtainConfigData.InitializeConfig($$"""{"curtainType":{{type}}}""");
        var root = Stage.Add(Templates.Create(Curtain.Template));
        var curtain = root.Get<Curtain>()!;
        // The same curtain is turned back at the very start, on its way and long after it has
        // closed, so leftovers of one round would show in the next.
        foreach (var seconds in new[] { 0, 0.1, 0.3, 2 })
        {
            var closing = curtain.CloseCurtain();
            _host.Run(seconds);
            var opening = curtain.OpenCurtain();
            // Opening has to end a closing that still runs, or both would move the same look.
            Assert.True(closing.IsComplete || !closing.IsActive);
            _host.Finish(opening.Finished());
            _host.Run(0.1);
            Assert.DoesNotContain(root.Children, look => HeadlessHost.IsVisible(look) && look.Children.Count > 0);
        }
    }

    /// <summary>
    /// Notes its name before it goes on as the base does, which reveals the look that the curtain
    /// has chosen.
    /// </summary>
    private sealed class Look(string name, List<string> played) : CurtainModuleBase
    {
        public override Tween CloseCurtain()
        {
            played.Add(name);
            return base.CloseCurtain();
        }
    }
}
