using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.GameItems;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.SceneHelpers;
using Oravine.Game.Play.SceneHelpers.Particles;

namespace Oravine.Game.Tests.Play;

public sealed class SceneHelperTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 5 }.Start();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_camera_fits_the_larger_board_and_returns_to_it_after_a_pop_up()
    {
        var controller = new CameraController(new());
        Stage.Add(new SceneObject { controller.Camera, controller });
        _game.Step();
        GameSettingsData.IsCameraZoom = true;
        Corners[] boards = [new(4, 0, 4, 0), new(4, 0, 200, 0)];
        Assert.Equal(109, controller.SetOrthographicCameraSizeForDifferentRatio(boards, new BoardSettings(1, default, default)));

        SignalBus.Get<SaveCurrentCameraSizeSignal>().Invoke();
        SignalBus.Get<UpdateCameraSizeForLobbySignal>().Invoke();
        Assert.Equal(5, controller.Size);
        SignalBus.Get<UpdateLastCameraSizeSignal>().Invoke();
        Assert.Equal(109, controller.Size);
    }

    [Fact]
    public void A_press_on_the_interface_is_told_only_to_who_hears_all()
    {
        var (input, heard) = (new InputManager(), new List<string>());
        Stage.Add(new SceneObject { input });
        input.UserButtonDown += _ => heard.Add("down");
        input.UserButtonDownAll += _ => heard.Add("any down");
        input.UserButtonUp += _ => heard.Add("up");

        _game.PressWhenReady("Play");
        Assert.Equal(["any down", "up"], heard);
    }

    [Fact]
    public void A_torque_turns_a_heavy_object_slowly()
    {
        var inertia = new AngularInertia { AngularSpeed = 0, Inertia = 2 };
        Stage.Add(new SceneObject { inertia });
        new AngularTorqueGenerator(inertia) { TorqueToAdd = -3000 }.AddTorque();
        _game.Run(1);
        Assert.InRange(inertia.CurrentRotationAngle, 329, 331);
    }

    [Fact]
    public void Gold_flies_on_a_bent_way_and_goes_back_to_its_pool_a_second_after_it_has_arrived()
    {
        var particles = new ParticlesManager();
        Stage.Add(new SceneObject { particles });
        var arrivals = 0;

        particles.CreateGoldenTileCollectGoldennessAnimation(Vector3.Zero, new(4, 2, 0), () => arrivals++);
        var trail = Assert.Single(particles.GetAllBelow<MovingParticleSystemController>()).Owner;
        var nearest = float.MaxValue;
        _game.RunUntil(() => (nearest = Math.Min(nearest, Vector3.Distance(trail.WorldPosition, new(4, 1, 0)))) >= 0 && arrivals > 0);
        Assert.InRange(nearest, 0, 0.1f);

        _game.Run(0.9);
        Assert.True(trail.Active);
        _game.Run(0.2);
        Assert.Equal((1, false), (arrivals, trail.Active));
        Assert.Equal(Color.White, particles.ParticleColorSo.SelectParticleColorForShine((IconColors)99).At(0));
    }

    [Fact]
    public void Board_settings_begin_again_after_the_last() => Assert.Same(BoardSettingsContainer.GetBoardSettingsWithId(1), BoardSettingsContainer.GetBoardSettingsWithId(7));

    [Theory, InlineData(true, 0), InlineData(false, 1)]
    public void A_holder_fades_in_only_when_the_entry_asks_for_it(bool playStackAnimation, float alphaAtFirst)
    {
        var (sprite, holder) = (new SpriteRenderer(), new HolderAnimation());
        Stage.Add(new SceneObject { sprite, holder });

        holder.LevelInitialize(new(GameState.NORMALSEQUENCE, playStackAnimation));
        _game.Run(1);
        Assert.Equal(alphaAtFirst, sprite.Color.A);
        _game.Run(1);
        Assert.Equal(1, sprite.Color.A);
    }
}
