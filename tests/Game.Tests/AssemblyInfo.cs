// The game runs on one thread and keeps its registries in static fields.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
