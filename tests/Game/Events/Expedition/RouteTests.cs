/*
 * Builds a small chapter of linked interactions and checks which way the route lookup picks
 * through it. Enter writes the chapter as "c1" and starts and enters a test expedition on the
 * shared game, so it has to run before Find, which asks the lookup and reduces its answer to the
 * first and last interaction ids. Each expected pair depends on the links laid out in Enter.
 */
using Oravine.Game.Events.Expedition.Selection;
using Oravine.Harness.Expedition;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>The shortest way to something on the map.</summary>
public sealed class RouteTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_near_way_is_found_among_forks_treasures_and_two_way_roads()
    {
        // The start opens Q, P2 and A. T is behind P1, which is behind Q, or behind P2; and the road from T to P1 goes both ways.
        Enter(
            new("c1_s1_r1_i1_d1", "obstacle") { Next = [Q, P2, A] },
            new(Q, "obstacle") { Next = [P1] },
            new(P1, "obstacle") { Next = [T] },
            new(P2, "obstacle") { Next = [T] },
            new(T, "obstacle") { Next = [P1, Far] },
            new(A, "obstacle") { Next = [Gold] },
            new(Gold, "treasure") { Next = [Behind] },
            new(Behind, "treasure") { Next = [Far] },
            new(Far, "obstacle"),
            new(Lost, "obstacle"));

        Assert.Equal((P2, T), Find(T));
        Assert.Equal((Q, P1), Find(P1));
        Assert.Equal((Q, Q), Find(Q));
        // The way over A has four interactions (A, Gold, Behind, Far) and the one over P2 and T
        // has three, yet A is expected: the lookup does not simply count interactions, and the two
        // treasures are what sets the longer way apart.
        Assert.Equal((A, Far), Find(Far));
        Assert.Equal((P2, T), Find(Gold, T));
        Assert.Null(Find());
        // Lost exists in the chapter but nothing links to it, so null comes with a logged error,
        // announced here first. The empty call above gives null with no error announced.
        _game.ExpectError($"Can't find route for next interactions : {Lost}");
        Assert.Null(Find(Lost));
    }

    private const string Q = "c1_s1_r1_i2_d1", P1 = "c1_s1_r1_i3_d1", P2 = "c1_s1_r2_i4_d1", T = "c1_s1_r1_i5_d1", A = "c1_s1_r3_i6_d1";
    private const string Gold = "c1_s1_r3_i7_d1", Behind = "c1_s1_r3_i8_d1", Far = "c1_s1_r3_i9_d1", Lost = "c1_s1_r4_i1_d1";

    private void Enter(params TestInteraction[] interactions) =>
        new TestExpedition(_game, new Dictionary<string, string> { ["c1"] = TestChapters.Write("c1", [0], interactions) }).Start().Enter();

    private (string, string)? Find(params string[] targets) =>
        _game.Get<IExpeditionInteractionRouteLookup>().GetBestRouteToInteraction(targets) is { } route
            ? (route.FirstAvailableInteractionId, route.LastInteractionId)
            : null;
}
