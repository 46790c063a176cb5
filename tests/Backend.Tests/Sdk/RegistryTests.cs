/*
 * Checks the service registry: when services are made and ended, which mistakes it refuses, and
 * how receivers waiting for a service are told. The registry is static and shared by the tests, so
 * Dispose clears it after each one. EngineRoom counts how often it was ended, which shows who
 * disposes what.
 */
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Service;

namespace Backend.Tests.Sdk;

public sealed class RegistryTests : IDisposable
{
    readonly List<string> heard = [];

    public void Dispose() => QueltoPlimsaServices.Clear();

    [Fact]
    public void A_service_is_made_when_somebody_needs_it_and_ended_when_it_goes()
    {
        QueltoPlimsaServices.Add<IEngineRoom, EngineRoom>(ServiceLifeCycle.Singleton);
        Assert.True(QueltoPlimsaServices.IsRegistered<IEngineRoom>());
        // TryGet does not make the service; the first Get does, and later calls return the same
        // one.
        Assert.False(QueltoPlimsaServices.TryGet<IEngineRoom>(out _));
        EngineRoom room = (EngineRoom)QueltoPlimsaServices.Get<IEngineRoom>();
        Assert.Same(room, QueltoPlimsaServices.Get<IEngineRoom>());
        Assert.Equal([new(typeof(IEngineRoom), typeof(EngineRoom), ServiceLifeCycle.Singleton, true)], QueltoPlimsaServices.GetRegistrations());

        EngineRoom other = new();
        QueltoPlimsaServices.Replace<IEngineRoom>(other);
        // Replacing ends the old instance and leaves the new one alone.
        Assert.Equal((1, 0), (room.Ends, other.Ends));
        QueltoPlimsaServices.DisposeAll();
        Assert.True(QueltoPlimsaServices.IsDisposed<IEngineRoom>());
        // DisposeAll keeps the registration, so the first Remove still finds it and the second
        // does not.
        Assert.True(QueltoPlimsaServices.Remove<IEngineRoom>());
        Assert.False(QueltoPlimsaServices.Remove<IEngineRoom>());
        // Removing a service that was already disposed must not end it a second time.
        Assert.Equal(1, other.Ends);
    }

    [Fact]
    public void Each_asks_for_a_new_one_of_what_is_made_for_everybody_anew()
    {
        QueltoPlimsaServices.Add<IEngineRoom>(() => new EngineRoom(), ServiceLifeCycle.Transient);
        Assert.NotSame(QueltoPlimsaServices.Get<IEngineRoom>(), QueltoPlimsaServices.Get<IEngineRoom>());
        // Transient instances are not kept, so none exists even after two calls to Get.
        Assert.False(QueltoPlimsaServices.Exists<IEngineRoom>());
        // The class itself was not added. Get can still make it, and then keeps it, unlike the
        // interface alone, which fails in the next test.
        Assert.Same(QueltoPlimsaServices.Get<EngineRoom>(), QueltoPlimsaServices.Get<EngineRoom>());
    }

    [Fact]
    public void Mistakes_are_told_to_who_makes_them()
    {
        string missing = Assert.Throws<InvalidOperationException>(QueltoPlimsaServices.Get<IEngineRoom>).Message;
        Assert.Contains("QueltoPlimsaServiceScope", missing);
        Assert.Contains($"{typeof(IEngineRoom)}> not initialized. Did you forget to add the service?", missing);
        // This call and the next need an empty registry; the two after the Add need the service in
        // place.
        AssertFails("Can not replace a binding that has not been registered.", () => QueltoPlimsaServices.Replace<IEngineRoom>(new EngineRoom()));
        AssertFails("Cannot seed a transient instance.", () => QueltoPlimsaServices.Locator.Add<IEngineRoom>(new EngineRoom(), ServiceLifeCycle.Transient));
        QueltoPlimsaServices.Add<IEngineRoom>(new EngineRoom());
        // The first registration stays, and its life cycle is what the next message calls
        // existing.
        AssertFails("An item with the same key has already been added.", () => QueltoPlimsaServices.Add<IEngineRoom>(new EngineRoom()));
        AssertFails("Can not replace binding with a different life cycle existing (Singleton) != replaced (Transient).",
            () => QueltoPlimsaServices.Replace<IEngineRoom, EngineRoom>(ServiceLifeCycle.Transient));

        // The whole message is compared, and each one ends with the key it concerns.
        static void AssertFails(string message, Action call) =>
            Assert.Equal($"{message} Key: {typeof(IEngineRoom)}", Assert.Throws<ArgumentException>(call).Message);
    }

    [Fact]
    public void Who_waits_for_a_service_hears_of_it_once_and_may_use_the_registry_meanwhile()
    {
        // A receiver that throws must spoil neither the Add nor the receivers after it.
        QueltoPlimsaServices.WhenServiceRegistered<IEngineRoom>(_ => throw new InvalidOperationException("A bad receiver."));
        QueltoPlimsaServices.WhenServiceRegistered<IEngineRoom>(_ =>
        {
            heard.Add("early");
            // Remove runs on another thread, because a lock held during the call would let its own
            // thread through. If the registry held one, the wait would end after ten seconds with
            // false.
            Assert.True(Task.Run(() => QueltoPlimsaServices.Remove<IEngineRoom>()).Wait(10_000));
        });
        QueltoPlimsaServices.Add("something else");
        Assert.Empty(heard);
        QueltoPlimsaServices.Add<IEngineRoom>(new EngineRoom());
        // This Add succeeds because the receiver removed the first service. "early" is heard once,
        // so a receiver is dropped after its call.
        QueltoPlimsaServices.Add<IEngineRoom>(new EngineRoom());
        // The service is present by now, so this receiver is called at once.
        QueltoPlimsaServices.WhenServiceRegistered<IEngineRoom>(_ => heard.Add("late"));
        Assert.Equal(["early", "late"], heard);
    }

    [Fact]
    public void However_the_threads_meet_each_receiver_is_called_once()
    {
        // Many rounds give the three calls a chance to meet in different orders: a receiver may
        // come before, during or after the Add.
        for (int round = 0; round < 300; round++)
        {
            int calls = 0;
            Parallel.Invoke(
                () => QueltoPlimsaServices.WhenServiceRegistered<IEngineRoom>(_ => Interlocked.Increment(ref calls)),
                () => QueltoPlimsaServices.Add<IEngineRoom>(new EngineRoom()),
                () => QueltoPlimsaServices.WhenServiceRegistered<IEngineRoom>(_ => Interlocked.Increment(ref calls)));
            // Both calls must be done when Parallel.Invoke returns; one lost or doubled would
            // change the 2.
            Assert.Equal(2, calls);
            // Without this the Add of the next round would fail on the same key.
            QueltoPlimsaServices.Clear();
        }
    }

    interface IEngineRoom;

    sealed class EngineRoom : IEngineRoom, IDisposable
    {
        /// <summary>
        /// A count and not a flag, so that a second Dispose would show.
        /// </summary>
        public int Ends { get; private set; }
        public void Dispose() => Ends++;
    }
}
