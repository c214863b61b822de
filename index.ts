import '#/app/entry'
