/*
 * Measures the services the game is built on: resolving, creating and spawning through the
 * container, flushing preferences, and raising signals. Each method does its setup once and
 * returns an action with only the repeated work. The small private types at the end exist to be
 * injected, built or raised here.
 */
using Oravine.Game.Base.Common;

namespace Oravine.Benchmarks;

internal static class ServiceBenchmarks
{
    [Benchmark("10,000 resolves of a shared service", 5, NoGarbage = true)]
    private static Action SharedResolves()
    {
        var container = new Container();
        container.Single<Engine>().AsInterfacesAndSelf();
        return () =>
        {
            // Asked for by its interface, which works because the engine was registered under its
            // interfaces as well as its own type.
            for (var i = 0; i < 10_000; i++)
                container.Resolve<IEngine>();
        };
    }

    [Benchmark("10,000 objects built with two services each", 10)]
    private static Action Constructions()
    {
        var container = new Container();
        container.Single<Engine>().AsInterfacesAndSelf();
        container.Single<Wheels>();
        return () =>
        {
            // The car itself isn't registered: the container builds it through its constructor and
            // fills in the engine and the wheels.
            for (var i = 0; i < 10_000; i++)
                container.Create<Car>();
        };
    }

    [Benchmark("Flush of 500 preferences, on the main thread", 0.1)]
    private static Action PreferencesFlush()
    {
        var preferences = Preferences.Current;
        for (var i = 0; i < 500; i++)
            preferences.Set($"key{i}", $"value {i}");

        var count = 0;
        return () =>
        {
            // A new value before each flush, so that there is a change to write every time.
            preferences.Set("count", count++);
            preferences.Flush();
            // Steps the stage without letting time pass, so work left for the next step is part of
            // the measurement.
            Stage.Step(0);
        };
    }

    [Benchmark("Flush of 500 preferences, until it is on the disk", 20)]
    private static Action PreferencesWrite()
    {
        // Shares the setup and the flush with the benchmark above, so the difference between the
        // two results is the cost of SaveBeforeEnd.
        var flush = PreferencesFlush();
        return () =>
        {
            flush();
            Preferences.SaveBeforeEnd();
        };
    }

    [Benchmark("10,000 raises of a signal with ten listeners", 5, NoGarbage = true)]
    private static Action SignalRaises()
    {
        var signal = new Honked();
        // The listeners do nothing and capture nothing, which leaves the cost of raising the
        // signal itself.
        for (var i = 0; i < 10; i++)
            signal.Subscribe(static _ => { });
        return () =>
        {
            for (var i = 0; i < 10_000; i++)
                signal.Invoke(i);
        };
    }

    [Benchmark("2,000 copies of a template, injected and alive", 20)]
    private static Action TemplateCopies()
    {
        var container = new Container();
        container.Single<Engine>().AsInterfacesAndSelf();
        // A copy consists of two scene objects and a driver that wants an engine, so one call
        // makes 4,000 objects and 2,000 injections.
        Templates.Register("Benchmarks/Truck", () => new SceneObject("Truck") { new Driver(), new SceneObject("Trailer") });
        return () =>
        {
            // Each call has its own street and destroys it along with the copies, so they don't
            // pile up on the stage. The destruction is part of the measured work.
            var street = Stage.Add(new SceneObject("Street"));
            for (var i = 0; i < 2000; i++)
                container.Spawn("Benchmarks/Truck", street);
            street.DestroyNow();
        };
    }

    private interface IEngine;

    private sealed class Engine : IEngine;

    private sealed class Wheels;

    private sealed record Car(IEngine Engine, Wheels Wheels);

    private sealed class Driver : Component
    {
        [Inject]
        private void Construct(IEngine engine) => Engine = engine;

        public IEngine? Engine { get; private set; }
    }

    private sealed class Honked : Signal<int>;
}
