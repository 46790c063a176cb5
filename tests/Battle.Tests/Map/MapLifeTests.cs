using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Who lives on the map, when he is updated and when he goes.</summary>
public sealed class MapLifeTests : IDisposable
{
    readonly MapWorld world = new();
    readonly List<string> calls = [];

    public void Dispose() => world.Dispose();

    [Fact]
    public void Whoever_comes_is_updated_from_the_next_frame_on_and_released_once()
    {
        MapObj map = MapWorld.Map;
        Probe first = Make("first"), second = Make("second"), third = Make("third");
        first.Updated = () => map.AddBehaviour(second);
        map.AddBehaviour(first);
        map.AddBehaviour(third);
        map.RemoveBehaviour(third);
        map.OnUpdate(0);
        Assert.Equal(["third released"], calls);

        map.OnUpdate(0);
        first.Updated = () => map.RemoveBehaviour(second);
        map.OnUpdate(0);
        map.RemoveBehaviour(first);
        map.OnUpdate(0);
        Assert.Equal(["third released", "first", "first", "second", "second released", "first", "first released", "second released"], calls);
    }

    [Fact]
    public void One_that_fails_stops_nobody_else()
    {
        MapObj map = MapWorld.Map;
        Probe broken = Make("broken"), sound = Make("sound");
        broken.Updated = () => throw new InvalidOperationException("on purpose");
        map.AddBehaviour(broken);
        map.AddBehaviour(sound);
        map.OnUpdate(0);
        map.OnUpdate(0);
        map.RemoveBehaviour(broken);
        map.RemoveBehaviour(sound);
        map.OnUpdate(0);
        Assert.Equal(["broken", "sound", "broken", "sound", "broken released", "sound released"], calls);
    }

    Probe Make(string name)
    {
        Probe probe = new SceneObject(name).Add<Probe>();
        probe.Calls = calls;
        return probe;
    }

    sealed class Probe : BattleBehaviour
    {
        [Engine.Templates.NotInTemplate] public Action? Updated;
        [Engine.Templates.NotInTemplate] public List<string> Calls = [];

        public override void OnUpdate(float deltaTime)
        {
            Calls.Add(Name);
            Updated?.Invoke();
        }

        public override void OnRelease() => Calls.Add($"{Name} released");
    }
}
