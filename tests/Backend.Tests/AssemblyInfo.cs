// The engine lives on statics: one host at a time.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
